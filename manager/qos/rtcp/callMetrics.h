// The figures of RTCP as "tInstrument" takes them.
#pragma once

#include "manager/qos/rtcp/monitorPackets.h"
#include "manager/qos/rtcp/rtcpStack.h"

void publishReception(const ReceivedFigures& received, const RTCPStack::Made& made);
void publishRoundTrip(int milliseconds);
void publishMonitoredCall(const MonitoredCall& call);
void publishRoute(const std::vector<TracedHop>& hops);
void resetCallMetrics();
