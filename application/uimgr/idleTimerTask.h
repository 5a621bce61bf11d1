// The task "tIDLETimer", in which CIdleTimer gets its messages and looks at the clock.
#pragma once

int tIDLETimer();  // the body of the task, for taskTable.cpp; returns 0 when the task must end
