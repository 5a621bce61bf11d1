// Sends the metrics from RTCP to "tInstrument", which keeps them for the user's screens.
#pragma once

#include "manager/qos/rtcp/monitorPackets.h"
#include "manager/qos/rtcp/rtcpStack.h"

// Publishes packet loss, jitter and the jitter buffer's delay. `built` is the result of RTCPStack::BuildReport() for
// these statistics.
void publishReception(const ReceivedStats& received, const RTCPStack::BuiltReport& built);
void publishRoundTrip(int milliseconds);
void publishMonitoredCall(const MonitoredCall& call);   // addresses, codec and counts, which only monitored calls have
void publishRoute(const std::vector<TracedHop>& hops);  // the route to the far end
void resetCallMetrics();                                // clears all these metrics; call when a stream has ended
