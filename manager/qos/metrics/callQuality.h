// Judges how good a call is, by its lost packets and its delays.
#pragma once

#include "core/messages/to/optionsFigures.h"
#include "manager/qos/metrics/instrumentation.h"
#include "platform/delegates/delegate.h"

// The figures of the present call that the phone shows, with two ratings of its connection.
CallQualityMsg callQualityOf(const TInstrumentation& metrics);

int networkQualityOf(const CallQualityMsg& figures);  // 1 (very poor) to 5 (very good); unknown codec: 5

// Gives the VPN the figures for its own statistics of the call. Called whenever one of them may have changed.
inline Delegate<void(const CallQualityMsg&)> reportCallQualityToVpn{"noteCallQualityForVpn"};
