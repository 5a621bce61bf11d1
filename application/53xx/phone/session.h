// Updates the call manager at login and log-off. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/phoneDelegates.h"

// Enters or leaves native mode: the phone is registered without a user (TerminalService::UNNAMED in manager/ras), and
// has a single call appearance (NATIVE_BUTTON).
//
// Also stores whether this call server sends the state of each call ("native call states"), which is not related to
// native mode. So call it before every login.
void setNativeMode(bool on);
// Call after each login, also after one without a user. Shows the home view, and the user in the top line. Unless the
// same user has returned, clears the previous user and the agent. Does not clear their calls: the LoginNotifier does so
// if necessary.
void HandleUserLogin(CallServerDelegate::User user);
// Call after a log-off: clears user, agent, calls, and the time, which comes from the server. The buttons keep their
// labels, since the user may return.
void LogOff();
void showUserInTopLine();  // also date, time, and the symbols for forwarded calls and for a phone without a user
// Clears all calls and lamps, and stops the ringer. Does not log the calls, and does not notify the server.
void discardCalls();
