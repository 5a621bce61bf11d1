// The screens of 802.1X. One asks the user for a name and a password, and stores them in the settings. The other shows
// that the network has rejected the phone's certificate.
#pragma once

#include <atomic>

#include "manager/graphics/display/displayState.h"

// Shows the screen for name and password, unless it is already shown. With `afterRefusal`, its title says that the
// network has rejected the phone.
void showDot1xCredentialsScreen(bool afterRefusal);
void showDot1xRefusal();  // shows the screen about the certificate for ten seconds
void removeDot1xScreens();

// True while the screen that asks for name and password is shown.
inline std::atomic<bool>& dot1xCredentialsShown = displayState.credentialsScreenShown;
// True while that screen is needed. linkMonitor.cpp sets this to false when the link goes down, and 802.1X then removes
// the screen.
inline std::atomic<bool> dot1xInput{false};
// True if the user has entered credentials that 802.1X has not used yet.
inline std::atomic<bool> dot1xCredentialsTyped{false};
