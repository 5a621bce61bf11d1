// Formats a message for the syslog server: its priority, and one line of text.
#pragma once

#include <string>

#include "manager/maint/errorLog.h"

// The line contains the phone's address and extension, so that administrators see which phone has sent it. Omits `time`
// if it is UNKNOWN_LOG_TIME, since the server would take its first word for the host name.
std::string syslogLine(const ErrorEntry& entry, const std::string& time, const std::string& address,
                       const std::string& extension);
