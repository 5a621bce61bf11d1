// Stores the phone's addresses, and what else the network has told it, in the settings, where all tasks read them.
#pragma once

#include "manager/config/dhcp/dhcpInform.h"
#include "manager/config/dhcp/netLease.h"

// Stores the phone's own addresses of `lease`; without one, the phone has none from now on. Of the rest, such as name
// servers and DHCP options, it stores only what is new since `lastKnown`: a script may have changed the other settings.
// `lastKnown` is what the network had told the phone before; it is empty at the first call. In a VPN, the phone keeps
// the address and the name servers that the tunnel has given it.
void storeLease(const NetLease& lease, const NetLease& lastKnown);

// After storeLease(lease, lastKnown): the `lastKnown` for its next call.
NetLease lastKnownAfter(const NetLease& lease, const NetLease& lastKnown);

// --- The saved lease outlasts a restart: the phone then asks for the same address again ---
int dhcpValueSavingInNVM();  // saves the lease of the DHCPv4 server, if there is one. Always answers 0
void dhcpRemoveLeases();     // deletes the saved lease
// The saved lease; without an address if none is saved. Its `siteOption` is a made-up DHCP option with the saved file
// servers and call servers.
NetLease savedLease();

// Applies the DHCP options of the network behind the VPN tunnel. From now on dhcpValueSavingInNVM saves the servers
// of these options in place of those from the phone's own network.
void useOptionsBehindTunnel(const DhcpInformation& options);
