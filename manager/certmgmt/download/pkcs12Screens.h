// The screens that ask for the password of a PKCS#12 file. Each waits for the user's answer. While `isUserBusy` is
// true, the screen is hidden.
#pragma once

#include <string>

using IsUserBusy = bool (*)();

// Returns the password. Empty: the user has cancelled or typed nothing, or the calling task is to end.
std::string PKCS12_DisplayPwdScreen(IsUserBusy isUserBusy);

// Tells the user that the password was wrong. True: the user wants to try again. After the last attempt it only shows
// the message for three seconds, even to a busy user, and answers false.
bool PKCS12_DisplayFailureScreen(bool wasLastAttempt, IsUserBusy isUserBusy);
