// Keeps the call log on the phone's flash over a restart. Leaves out private calls (see callLogEntry.h).
#pragma once

#include "application/calllog/callLogEntry.h"

struct LoggedCalls {
    CallLogEntries calls;
    CallLogEntries redials;
    int unseen = 0;  // see callLogData.h
};

LoggedCalls readCallLogFile();
void writeCallLogFile(const LoggedCalls& logged);
