// Sends presses of buttons and keys to the call server. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/buttons/buttonIndex.h"

// These only notify the server.
void SendDCPbtn(int index);          // does nothing for NO_BUTTON
void SendDCPbtn(ButtonAddress key);  // DROP_KEY also stops dialling a number

// Presses the button as the user would: notifies the server, and updates the phone's call states and agent state.
void PressCAFB(int index);

// For the soft key "Ans Drop": ends the current call, and half a second later calls answerAfterDrop() for the ringing
// one. Does not block. Without a connection to the server it only plays an error tone.
void dropToAnswer(int ringing);
// Answers the call if it is still ringing: on an idle appearance the press would get a dial tone.
void answerAfterDrop(int ringing);

// For the soft key "Ignore": the call is no longer treated as waiting for the user, and the cursor may move to another
// call appearance. The ringer continues.
void IgnoreAlertingCA(int index);
