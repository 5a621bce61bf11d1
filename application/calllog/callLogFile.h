// Keeps the call log on the phone's flash over a restart, without private calls: those whose number has a PIN.
#pragma once

#include "application/calllog/callLogEntry.h"

struct LoggedCalls {
    CallLogEntries calls;
    CallLogEntries redials;
    int unseen = 0;  // how many calls were missed since the user last looked at the log
};

LoggedCalls readCallLogFile();  // empty if there is no file, or it cannot be read
void writeCallLogFile(const LoggedCalls& logged);
