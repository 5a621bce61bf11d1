// The call log on the phone's flash, so that no restart costs the user his calls. Private ones are left out.
#pragma once

#include "application/calllog/callLogEntry.h"

struct LoggedCalls {
    CallLogEntries calls;
    CallLogEntries redials;
    int unseen = 0;
};

LoggedCalls readCallLogFile();
void writeCallLogFile(const LoggedCalls& logged);
