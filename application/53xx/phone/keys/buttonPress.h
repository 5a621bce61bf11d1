// Tells the call server that buttons and keys of the phone are pressed. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/buttons/buttonIndex.h"

// These only tell the server.
void SendDCPbtn(int index);          // NO_BUTTON does nothing
void SendDCPbtn(ButtonAddress key);  // DROP_KEY also ends a number that is being dialled

// Presses the button as the user would: tells the server, and updates the phone's call states and agent state.
void PressCAFB(int index);

// "Ans Drop": ends the call in hand, and half a second later answers the ringing one by answerAfterDrop(). Returns at
// once. Without a connection to the server it only plays an error tone.
void dropToAnswer(int ringing);
// Answers the call if it still rings: on an idle appearance the press would open a line with a dial tone.
void answerAfterDrop(int ringing);

// A ringing call no longer waits for the user, and the cursor may move to another call appearance. The ringer goes on.
void IgnoreAlertingCA(int index);
