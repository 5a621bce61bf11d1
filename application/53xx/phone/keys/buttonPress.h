// Tells the call server that buttons and keys of the phone are pressed. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/buttons/buttonIndex.h"

// These only tell the server. DROP_KEY also ends a number that is being dialled. NO_BUTTON does nothing.
void SendDCPbtn(int index);
void SendDCPbtn(ButtonAddress key);

// Presses the button as if the user had: the table of call states and the agent's state reckon with it, too.
void PressCAFB(int index);

// "Ans Drop": ends the call in hand, and half a second later answers the ringing one by answerAfterDrop(). Returns at
// once. Without a connection to the server it only plays an error tone.
void dropToAnswer(int ringing);
// Answers the call if it still rings. On an idle appearance the press would open a line with a dial tone.
void answerAfterDrop(int ringing);

// Takes a ringing call out of those that wait for the user, and moves the cursor to another one. It does not stop the
// ringer.
void IgnoreAlertingCA(int index);
