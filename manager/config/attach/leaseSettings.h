// Stores the phone's addresses, and what else the network has told it, in the settings, where all tasks read them.
#pragma once

#include "manager/config/dhcp/dhcpInform.h"
#include "manager/config/dhcp/netLease.h"

// Stores the phone's own addresses; if `lease` has none, the phone has none from now on. Of the rest, such as name
// servers and DHCP options, stores only what is new since `lastKnown`: a script may have changed the other settings. In
// a VPN, the phone keeps the address and the name servers that the tunnel has given it.
//
// Returns the `lastKnown` for the next call. For the first call it is empty.
NetLease storeLease(const NetLease& lease, const NetLease& lastKnown);

// --- The saved lease outlasts a restart: the phone asks for the same address, and uses it if no server answers ---
int dhcpValueSavingInNVM();  // saves the lease of the DHCPv4 server, if there is one. Always answers 0
void dhcpRemoveLeases();     // deletes the saved lease
// The saved lease; without an address if none is saved. Its `siteOption` is a made-up DHCP option with the saved file
// servers and call servers.
NetLease savedLease();

// Applies the DHCP options of the network behind the VPN tunnel. From now on dhcpValueSavingInNVM saves their servers,
// and not those of the phone's own network.
void useOptionsBehindTunnel(const DhcpInformation& options);
