// What login and log-off change in the call manager. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/phoneQuestions.h"

// True: the phone is registered without a user. It also notes whether this call server names the states of calls, so
// call it before every login.
void setNativeMode(bool on);
// Leads to the home view, and shows the user in the top line. If the former user has
// not logged off and this is another one, it first forgets that user and the agent.
void HandleUserLogin(CallServerSide::User user);
void LogOff();  // forgets the user, the agent and the calls. The buttons keep their labels, for the same user
void showUserInTopLine();  // also the signs for forwarding and for no user, date and time
void forgetCalls();        // ends every call without an entry in the call log
