// The call server's time for the black box (blackBox.h) and the syslog server, such as "Dec 31 23:59:59".
#pragma once

#include <string>

#include "platform/delegates/delegate.h"

inline constexpr char UNKNOWN_LOG_TIME[] = "Dec 99 23:59:59";  // until the server sends the time, and after a log-off
inline Delegate<std::string()> formatDisplayTime{"formatDisplayTime", UNKNOWN_LOG_TIME};
