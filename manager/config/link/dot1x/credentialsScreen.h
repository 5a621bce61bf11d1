// Asks the user for the name and password that the network wants by 802.1X. They go into the settings.
#pragma once

#include <atomic>

void showDot1xCredentialsScreen();
void removeDot1xCredentialsScreen();

inline std::atomic<bool> dot1xCredentialsTyped{false};  // until somebody uses them
