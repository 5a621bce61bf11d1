// Makes a whole message for the syslog server: its priority, and one line of text.
#pragma once

#include <string>

#include "manager/maint/errorLog.h"

// The line has the phone's address and extension, so that an administrator sees which phone has sent it.
// UNKNOWN_LOG_TIME is left out: the server would take its first word for the phone's name.
std::string syslogLine(const ErrorEntry& entry, const std::string& time, const std::string& address,
                       const std::string& extension);
