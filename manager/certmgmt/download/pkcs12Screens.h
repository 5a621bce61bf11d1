// The screens that ask for the password of a PKCS#12 file while the phone starts. Each waits for the user.
#pragma once

#include <string>

std::string PKCS12_DisplayPwdScreen();  // empty: cancelled

// True: the user wants to try again. After the last attempt it only tells, for a moment.
bool PKCS12_DisplayFailureScreen(bool wasLastAttempt);
