// Stores the phone's addresses, and what else the network has told it, in the settings, where all tasks read them.
#pragma once

#include "manager/config/dhcp/dhcpInform.h"
#include "manager/config/dhcp/netLease.h"

// Stores the addresses of `lease`. Of everything else, for example name servers and DHCP options, it stores only what
// differs from `lastKnown`: a script may have changed the other settings since. A value that `lease` lacks stays as it
// is set.
void storeLease(const NetLease& lease, const NetLease& lastKnown);

// What the network has told the phone by now: the next `lastKnown`. A lease without an address changes nothing.
NetLease lastKnownAfter(const NetLease& lease, const NetLease& lastKnown);

// --- The saved lease outlasts a restart: the phone then asks for the same address again ---
int dhcpValueSavingInNVM();  // saves the present lease, if there is one. Always answers 0
void dhcpRemoveLeases();     // deletes the saved lease
NetLease savedLease();       // with the servers that the DHCP options named; without an address when none is saved

// Applies DHCP options that have come through the VPN tunnel. From now on their servers are saved in place of those
// that the phone's own network has named.
void useOptionsBehindTunnel(const DhcpInformation& options);
