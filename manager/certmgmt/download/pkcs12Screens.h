// The screens that ask for the password of a PKCS#12 file. Each waits for the user, but is never in the way of a call.
#pragma once

#include <string>

using IsCallThere = bool (*)();

std::string PKCS12_DisplayPwdScreen(IsCallThere isCallThere);  // empty: cancelled

// True: the user wants to try again. After the last attempt it only tells, for a moment.
bool PKCS12_DisplayFailureScreen(bool wasLastAttempt, IsCallThere isCallThere);
