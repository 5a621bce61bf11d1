// What login and log-off change in the call manager. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/phoneQuestions.h"

// Notes whether the phone is registered without a user. Call it before every login, since it also asks the server
// whether it has native call states.
void setNativeMode(bool on);
// Leads to the home view, and shows the user in the top line. First it forgets the former user, if that is another one.
void HandleUserLogin(CallServerSide::User user);
void LogOff();  // forgets the user, the agent and the calls. The buttons keep their labels, for the same user
void showUserInTopLine();  // also the signs for forwarding and for no user, date and time
void forgetCalls();        // ends every call without an entry in the call log
