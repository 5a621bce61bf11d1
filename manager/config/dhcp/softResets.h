// How often network set-up was asked to begin again since the phone last registered. The count outlives a restart, so
// that no server can keep the phone from starting.
#pragma once

int countSoftReset();     // how many there are with this one
void forgetSoftResets();  // the phone has registered
