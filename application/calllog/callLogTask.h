// The task "tCallLog", which logs the calls and shows them at the History key.
#pragma once

int tCallLog();
// Call it once, at the start: from then on other folders can use saveCallLog() and redialListLength().
void bindCallLogDelegates();
