// Judges how good a call is, by its lost packets and its delays.
#pragma once

#include "core/messages/to/optionsFigures.h"
#include "manager/qos/metrics/instrumentation.h"
#include "platform/questions/question.h"

// The figures of the present call that the phone shows, with its ratings of the network and of the sound.
CallQualityMsg callQualityOf(const TInstrumentation& metrics);

int networkQualityOf(const CallQualityMsg& figures);  // 1 (very poor) to 5 (very good); unknown codec: 5

// Called whenever a figure may have changed. The VPN keeps the figures for its own statistics of the call.
inline Question<void(const CallQualityMsg&)> noteCallQualityForVpn{"noteCallQualityForVpn"};
