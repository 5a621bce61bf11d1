// The steps of network set-up from the cable to the address. Each waits for a limited time and shows on the boot screen
// what it waits for. A step that has waited in vain answers `done`, too: the phone starts even without a network, and
// other tasks go on trying.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult startLink();           // starts LLDP and 802.1X, and waits for the Ethernet link
NetSetupResult waitForDot1x();        // if DOT1XWAIT says so, waits until the network switch lets the phone in
NetSetupResult listenForVoiceVlan();  // gives the switch three seconds to name the VLAN by LLDP
NetSetupResult getAddress();          // begins to ask for an address, and waits until the phone has one
