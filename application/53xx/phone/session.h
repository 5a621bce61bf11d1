// What login and log-off change in the call manager. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/phoneDelegates.h"

// True: the phone is registered without a user. It also notes whether this call server names the states of calls, so
// call it before every login.
void setNativeMode(bool on);
// Call it after each login, also after one without a user. Leads to the home view, and shows the user in the top line.
// Unless the same user has come again, forgets the former user and the agent, but not their calls.
void HandleUserLogin(CallServerSide::User user);
// Call it after a log-off: forgets user, agent, calls and time. The buttons keep their labels: the user may return.
void LogOff();
void showUserInTopLine();  // also date, time, and the signs for forwarded calls and for a phone without a user
void discardCalls();       // also all lamps; stops the ringer. The call log gets no entry, and the server is not told
