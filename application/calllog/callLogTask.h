// The task "tCallLog", which logs the calls and runs the call log application.
#pragma once

int tCallLog();  // entry point, for taskTable.cpp
// Binds saveCallLog() and redialListLength(), which other folders use. Call once, at startup.
void bindCallLogDelegates();
