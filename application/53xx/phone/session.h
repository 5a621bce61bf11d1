// What login and log-off change in the call manager. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/phoneQuestions.h"

// Notes whether the phone is registered without a user. Call it before every login, since it also asks the server
// whether it has native call states.
void setNativeMode(bool on);
void HandleUserLogin(CallServerSide::User user);  // first removes what the phone knows of another user
void LogOff();  // forgets the user, the agent and the calls. The buttons keep their labels, for the same user
void showUserInTopLine();  // with the signs for forwarding and for no user, date and time
void forgetCalls();        // ends every call without an entry in the call log
