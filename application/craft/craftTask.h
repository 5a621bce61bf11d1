// The task of the craft menu, in which a technician sets up, tests and clears the phone. The menu opens after a code is
// typed during startup (manager/config/screens/craftEntry.h), or later while the phone is on hook
// (application/uimgr/hiddenSequence.h).
#pragma once

int tCraft();  // the entry point, for taskTable.cpp; returns 0 when the task has been told to stop
