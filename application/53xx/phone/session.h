// The turns of a registration as the call manager lives them: login, native mode, reset and log-off. Under "Dsem".
#pragma once

#include "application/53xx/phone/phoneQuestions.h"

void setNativeMode(bool on);  // before every login; the server's capabilities count from here on
void HandleUserLogin(CallServerSide::User user);
void showUserInTopLine();
void forgetCalls();
void LogOff();
