// The screens that ask for the password of a PKCS#12 file. Each waits for the user, and until it is in nobody's way.
#pragma once

#include <string>

using IsInTheWay = bool (*)();

std::string PKCS12_DisplayPwdScreen(IsInTheWay isInTheWay);  // empty: cancelled

// True: the user wants to try again. After the last attempt it only tells, for a moment.
bool PKCS12_DisplayFailureScreen(bool wasLastAttempt, IsInTheWay isInTheWay);
