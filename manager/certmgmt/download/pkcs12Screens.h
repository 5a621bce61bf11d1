// The screens that ask for the password of a PKCS#12 file. The functions block until the user has answered, and hide
// the screen while `isUserBusy` returns true.
#pragma once

#include <string>

using IsUserBusy = bool (*)();

// Returns the password, or an empty string if the user has cancelled or typed nothing, or if the calling task has been
// told to stop.
std::string PKCS12_DisplayPwdScreen(IsUserBusy isUserBusy);

// Tells the user that the password was wrong, and returns whether to try again. After the last attempt it only shows
// the message for three seconds, even to a busy user, and returns false.
bool PKCS12_DisplayFailureScreen(bool wasLastAttempt, IsUserBusy isUserBusy);
