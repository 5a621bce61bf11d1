// The time that stands before each text in the black box (blackBox.h), and in the lines for the syslog server. For
// example "Dec 31 23:59:59". It is the time of the call server.
#pragma once

#include <string>

#include "platform/questions/question.h"

inline constexpr char UNKNOWN_LOG_TIME[] = "Dec 99 23:59:59";  // until the server tells the time, and after a log-off
inline Question<std::string()> formatDisplayTime{"formatDisplayTime", UNKNOWN_LOG_TIME};
