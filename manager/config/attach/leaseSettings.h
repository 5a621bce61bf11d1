// Lets the rest of the phone know its addresses: by the settings, which everybody reads.
#pragma once

#include "manager/config/dhcp/dhcpInform.h"
#include "manager/config/dhcp/netLease.h"

// Only what is new to what the network has said before: a settings file may have changed the rest since. What it does
// not say stays as it is set, but for the addresses themselves.
void storeLease(const NetLease& lease, const NetLease& saidBefore);

// What the network has said by now. Without an address it says nothing, and takes nothing back.
NetLease saidWith(const NetLease& lease, const NetLease& saidBefore);

// Keeps the values of the DHCP lease beyond a restart, at which the phone asks for the same address again. 0.
int dhcpValueSavingInNVM();
void useOptionsBehindTunnel(const DhcpInformation& options);  // whose servers are kept in place of the lease's
void dhcpRemoveLeases();                                      // forgets them
NetLease lastLease();  // with the servers that it named; without an address when there is none
