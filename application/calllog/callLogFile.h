// Stores the call log in flash, except private calls, whose number contains a PIN.
#pragma once

#include "application/calllog/callLogEntry.h"

struct LoggedCalls {
    CallLogEntries calls;
    CallLogEntries redials;
    int unseen = 0;  // number of calls that were missed since the user last viewed the log
};

LoggedCalls readCallLogFile();  // empty if there is no file or it cannot be read
void writeCallLogFile(const LoggedCalls& logged);
