// Counts how often network set-up has wanted to begin again (softReset) or to restart the phone since the phone last
// registered. The count outlasts a restart. After too many of these, network set-up goes on instead, so that no server
// can keep the phone from starting.
#pragma once

int countSoftReset();    // counts one more, and answers how many there are by now
void clearSoftResets();  // call it when the phone has registered
