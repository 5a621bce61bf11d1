// Counts the soft resets and restarts that network setup has requested since the phone last registered. The count
// survives a restart. If there are too many, network setup continues instead, so that no server can keep the phone from
// starting.
#pragma once

int countSoftReset();    // adds one, and returns the new count
void clearSoftResets();  // call when the phone has registered
