// Lets the rest of the phone know its addresses: by the settings, which everybody reads.
#pragma once

#include "manager/config/dhcp/netLease.h"

// Only what differs from the former lease: a settings file may have changed the rest since. What the network does not
// say stays as it is set, but for the addresses themselves.
void storeLease(const NetLease& lease, const NetLease& former);

// Keeps the values of the DHCP lease beyond a restart, at which the phone asks for the same address again. 0.
int dhcpValueSavingInNVM();
void dhcpRemoveLeases();  // forgets them
NetLease lastLease();     // with the servers that it named; without an address when there is none
