// The screens of 802.1X. One asks the user for a name and a password, and stores them in the settings. The other one
// says that the network refuses the phone's certificate.
#pragma once

#include <atomic>

#include "manager/graphics/display/displayState.h"

// Shows the screen for name and password, unless it is shown already. afterRefusal: it also says that the network has
// refused the phone.
void showDot1xCredentialsScreen(bool afterRefusal);
void showDot1xRefusal();  // the screen about the certificate, for ten seconds
void removeDot1xScreens();

// True: the screen that asks for name and password is shown.
inline std::atomic<bool>& dot1xCredentialsShown = displayState.credentialsScreenShown;
// True: that screen is still needed. linkMonitor.cpp sets this to false when the link goes down, and 802.1X then
// removes the screen.
inline std::atomic<bool> dot1xInput{false};
inline std::atomic<bool> dot1xCredentialsTyped{false};  // true: 802.1X has not yet used what the user has typed
