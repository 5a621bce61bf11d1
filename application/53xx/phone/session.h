// What login and log-off change in the call manager. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/phoneQuestions.h"

// True: the phone is registered without a user. Call it before every login, too, since it also asks what the server can
// do.
void setNativeMode(bool on);
void HandleUserLogin(CallServerSide::User user);  // what the phone knows of another user is removed first
void showUserInTopLine();                         // with the signs, date and time
void forgetCalls();                               // ends every call without an entry in the call log
void LogOff();
