// Rates the quality of a call by its packet loss and delays.
#pragma once

#include "core/messages/to/optionsStatistics.h"
#include "manager/qos/metrics/instrumentation.h"
#include "platform/delegates/delegate.h"

// Returns the current call's metrics that the phone shows, with two ratings of the connection.
CallQualityMsg callQualityOf(const TInstrumentation& metrics);

int networkQualityOf(const CallQualityMsg& quality);  // 1 (very poor) to 5 (very good); 5 if the codec is unknown

// Passes the metrics to the VPN, for its own statistics of the call. Called whenever one of them may have changed.
inline Delegate<void(const CallQualityMsg&)> reportCallQualityToVpn{"reportCallQualityToVpn"};
