// The time at the beginning of each log line, for example "Dec 31 23:59:59". The phone's clock follows the call server.
#pragma once

#include <string>

#include "platform/questions/question.h"

inline constexpr char UNKNOWN_LOG_TIME[] = "Dec 99 23:59:59";  // while the clock is not set
inline Question<std::string()> formatDisplayTime{"formatDisplayTime", UNKNOWN_LOG_TIME};
