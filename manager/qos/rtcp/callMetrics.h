// Sends the figures of RTCP to "tInstrument", which keeps them for the user's screens.
#pragma once

#include "manager/qos/rtcp/monitorPackets.h"
#include "manager/qos/rtcp/rtcpStack.h"

void publishReception(const ReceivedFigures& received, const RTCPStack::Made& made);
void publishRoundTrip(int milliseconds);
void publishMonitoredCall(const MonitoredCall& call);
void publishRoute(const std::vector<TracedHop>& hops);
void resetCallMetrics();
