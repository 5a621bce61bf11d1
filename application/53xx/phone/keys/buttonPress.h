// Presses keys of the terminal towards the server. Under "Dsem".
#pragma once

#include "application/53xx/phone/buttons/buttonIndex.h"

void SendDCPbtn(int index);          // only the stimulus
void SendDCPbtn(ButtonAddress key);  // DROP_KEY also ends a dial string and notes the drop
void PressCAFB(int index);           // as the user's finger: the call-state table and the agent's state hear of it
void dropToAnswer(int ringing);      // Drop, and half a second later answerAfterDrop(); returns at once
void answerAfterDrop(int ringing);   // unless the caller has given up: his line would open with a dial tone
void IgnoreAlertingCA(int index);    // it has waited long enough; the ringer is the caller's business
