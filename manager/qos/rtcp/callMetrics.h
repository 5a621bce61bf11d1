// Sends the figures of RTCP to "tInstrument", which keeps them for the user's screens.
#pragma once

#include "manager/qos/rtcp/monitorPackets.h"
#include "manager/qos/rtcp/rtcpStack.h"

// Publishes loss, jitter and the delay of the jitter buffer. `made` is what RTCPStack::BuildReport() has returned
// for these figures.
void publishReception(const ReceivedStats& received, const RTCPStack::Made& made);
void publishRoundTrip(int milliseconds);
void publishMonitoredCall(const MonitoredCall& call);   // addresses, codec and counts, which only monitored calls have
void publishRoute(const std::vector<TracedHop>& hops);  // the route to the far end
void resetCallMetrics();                                // clears all these figures; call it when a stream has ended
