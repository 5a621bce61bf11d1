// Stores the phone's addresses and the other parameters of its network in the settings, where all tasks read them.
#pragma once

#include "manager/config/dhcp/dhcpInform.h"
#include "manager/config/dhcp/netLease.h"

// Stores the phone's own addresses, or clears them if `lease` has none. Everything else, such as name servers and DHCP
// options, is only stored if it differs from `lastKnown`. Otherwise each renewal of the lease would overwrite settings
// that a script has changed. In a VPN, the phone keeps the address and the name servers of the tunnel.
//
// Pass an empty `lastKnown` to the first call, and to each later one the result of the previous call.
NetLease storeLease(const NetLease& lease, const NetLease& lastKnown);

// --- The saved lease survives a restart: the phone requests the same address, and uses it if no server answers ---
int dhcpValueSavingInNVM();  // saves the lease of the DHCPv4 server, if there is one; always returns 0
void dhcpRemoveLeases();     // deletes the saved lease
// Returns the saved lease, or one without an address if none is saved. Its `siteOption` is generated from the saved
// file servers and call servers.
NetLease savedLease();

// Applies the DHCP options of the network behind the VPN tunnel. From now on dhcpValueSavingInNVM saves the servers in
// these options, and not those of the phone's own network.
void useTunnelDhcpOptions(const DhcpInformation& options);
