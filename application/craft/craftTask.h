// The task of the craft menu, in which a technician sets up, tests and clears the phone. A code opens the menu. It is
// typed while the phone starts (manager/config/screens/craftEntry.h), or later while the phone is on hook
// (application/uimgr/hiddenSequence.h).
#pragma once

int tCraft();  // the body of the task, for taskTable.cpp; returns 0 when the task must end
