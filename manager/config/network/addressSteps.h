// The steps of network set-up from the cable to the address. Each waits for a limited time and shows on the boot screen
// what it waits for. Then the phone starts even if it has no network, and other tasks go on trying.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult startLink();           // starts LLDP and 802.1X, and waits for the Ethernet link
NetSetupResult waitForDot1x();        // only if DOT1XWAIT says so
NetSetupResult listenForVoiceVlan();  // gives the switch three seconds to name the VLAN by LLDP
NetSetupResult getAddress();
