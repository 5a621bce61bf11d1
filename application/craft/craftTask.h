// The craft menu: the procedures by which a technician sets up, opens, tests and clears the phone at its own keys. The
// code that opens it is typed at rest (application/uimgr/hiddenSequence.h) or during the start
// (manager/config/screens/craftEntry.h).
#pragma once

int tCraft();
