// The time that log lines carry: 15 characters, as the call server set the phone's clock.
#pragma once

#include <string>

#include "platform/questions/question.h"

inline constexpr char UNKNOWN_LOG_TIME[] = "Dec 99 23:59:59";  // until the server has set the clock
inline Question<std::string()> formatDisplayTime{"formatDisplayTime", UNKNOWN_LOG_TIME};
