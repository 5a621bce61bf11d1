// The screens of 802.1X. One asks the user for a name and a password, and stores them in the settings. The other one
// says that the network refuses the phone's certificate.
#pragma once

#include <atomic>

#include "manager/graphics/display/displayState.h"

void showDot1xCredentialsScreen(bool afterRefusal);
void showDot1xRefusal();  // for ten seconds
void removeDot1xScreens();

inline std::atomic<bool>& dot1xCredentialsShown = displayState.credentialsScreenShown;
inline std::atomic<bool> dot1xInput{false};  // true: 802.1X waits for the user's answer; false once the link is down
inline std::atomic<bool> dot1xCredentialsTyped{false};  // true: there are new ones, which 802.1X has not used yet
