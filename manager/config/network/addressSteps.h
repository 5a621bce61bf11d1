// The steps of network set-up from the cable to the address. Each waits for a limited time and shows on the boot screen
// what it waits for. All answer `done`, even after waiting in vain: the phone starts without a network, too, and other
// tasks go on trying.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult startLink();           // starts LLDP and 802.1X, and waits for the Ethernet link
NetSetupResult waitForDot1x();        // if DOT1XWAIT says so, waits until the network switch lets the phone in
NetSetupResult listenForVoiceVlan();  // gives the switch up to three seconds to name the VLAN by LLDP
NetSetupResult getAddress();          // attaches the phone to the network, and waits until it has an address
