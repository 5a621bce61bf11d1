// Where one address of the phone comes from: a DHCP server, an IPv6 router or the settings. A source puts the address
// on the network interface in use; its destructor removes the address and returns it to the server. Only one task may
// use a source.
#pragma once

#include "manager/config/dhcp/netLease.h"

class AddressSource {
public:
    virtual ~AddressSource() = default;

    // Does what is due, for example takes a server's answer. Call it several times a second while there is a link.
    virtual void update() = 0;
    // Asks anew for the address, or whether another device has it. Call it when a link that was down is up again,
    // perhaps in another network.
    virtual void handleRestoredLink() = 0;

    // Adds the addresses and options of this source. Call it for IPv4 first: an IPv4 address replaces all of `lease`.
    virtual void addTo(NetLease& lease) const = 0;
    virtual bool hasConflict() const = 0;  // true: another device has the address, or one of several
};

// For the sources of IPv4: puts address and router on the interface in use. False: the kernel refuses the address. A
// refused router is only logged.
bool useIPv4Address(const NetLease& lease);
