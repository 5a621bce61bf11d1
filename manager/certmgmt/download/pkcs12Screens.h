// The screens that ask for the password of a PKCS#12 file. Each waits for the user's answer. While `isUserBusy` is
// true, the screen is hidden.
#pragma once

#include <string>

using IsUserBusy = bool (*)();

std::string PKCS12_DisplayPwdScreen(IsUserBusy isUserBusy);  // empty: the user has cancelled

// Tells the user that the password was wrong. True: the user wants to try again. After the last attempt it shows that
// for three seconds only, and answers false.
bool PKCS12_DisplayFailureScreen(bool wasLastAttempt, IsUserBusy isUserBusy);
