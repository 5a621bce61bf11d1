// The steps of network set-up from the cable to the address. Each waits for a while, and says on the boot screen for
// what; then the phone starts all the same, and goes on trying.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult startLink();
NetSetupResult waitForDot1x();
NetSetupResult listenForVoiceVlan();
NetSetupResult getAddress();
