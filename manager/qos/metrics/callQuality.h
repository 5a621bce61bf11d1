// How good a call is, by its loss and its delays.
#pragma once

#include "core/messages/to/optionsFigures.h"
#include "manager/qos/metrics/instrumentation.h"
#include "platform/questions/question.h"

CallQualityMsg callQualityOf(const TInstrumentation& metrics);

int networkQualityOf(const CallQualityMsg& figures);  // 1 to 5, the best

inline Question<void(const CallQualityMsg&)> noteCallQualityForVpn{"noteCallQualityForVpn"};
