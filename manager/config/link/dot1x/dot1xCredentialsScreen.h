// What the user sees of 802.1X: the question for a name and a password, which go into the settings, or a refusal that
// no password can help.
#pragma once

#include <atomic>

#include "manager/graphics/display/displayState.h"

void showDot1xCredentialsScreen(bool afterRefusal);
void showDot1xRefusal();  // for some seconds
void removeDot1xScreens();

inline std::atomic<bool>& dot1xCredentialsShown = displayState.credentialsScreenShown;
inline std::atomic<bool> dot1xInput{false};             // the screen is waited for; no longer once the link is down
inline std::atomic<bool> dot1xCredentialsTyped{false};  // until somebody uses them
