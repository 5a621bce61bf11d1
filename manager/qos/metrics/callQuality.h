// Judges how good a call is, by its lost packets and its delays.
#pragma once

#include "core/messages/to/optionsFigures.h"
#include "manager/qos/metrics/instrumentation.h"
#include "platform/questions/question.h"

CallQualityMsg callQualityOf(const TInstrumentation& metrics);

int networkQualityOf(const CallQualityMsg& figures);  // 1 (very poor) to 5 (very good, or an unknown codec)

// The VPN answers this, and keeps the figures for its own statistics.
inline Question<void(const CallQualityMsg&)> noteCallQualityForVpn{"noteCallQualityForVpn"};
