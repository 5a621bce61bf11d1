// The steps of network setup from the link to the address. Each waits for a limited time, and shows on the boot screen
// what it is waiting for. All return `done`, even after a timeout: the phone also starts without a network, and other
// tasks keep trying.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult startLink();           // starts LLDP and 802.1X, and waits for the Ethernet link
NetSetupResult waitForDot1x();        // if DOT1XWAIT is set, waits until the switch has authenticated the phone
NetSetupResult listenForVoiceVlan();  // waits up to three seconds for the switch to announce the voice VLAN by LLDP
NetSetupResult getAddress();          // attaches the phone to the network, and waits until it has an address
