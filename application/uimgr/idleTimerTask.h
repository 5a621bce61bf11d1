// The task "tIDLETimer", which runs CIdleTimer.
#pragma once

int tIDLETimer();  // the entry point, for taskTable.cpp; returns 0 when the task has been told to stop
