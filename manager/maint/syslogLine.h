// A line for the log server.
#pragma once

#include <string>

#include "manager/maint/errorLog.h"

// The phone's address and extension tell the administrator of many phones which one speaks. A time that is not known is
// left out: the log server would take its first word for the phone's name.
std::string syslogLine(const ErrorEntry& entry, const std::string& time, const std::string& address,
                       const std::string& extension);
