// The source of one of the phone's addresses: a DHCP server, an IPv6 router or the settings. A source configures the
// address on the network interface in use; its destructor removes the address and releases it at the server. Not
// thread-safe.
#pragma once

#include "manager/config/dhcp/netLease.h"

class AddressSource {
public:
    virtual ~AddressSource() = default;

    // Handles server responses and timeouts. Call several times a second while there is a link.
    virtual void update() = 0;
    // Verifies the address again with the server, or checks again whether another device is using it. Call when the
    // link is up again, since the phone may now be in another network.
    virtual void handleRestoredLink() = 0;

    // Adds the addresses and options of this source. Call for IPv4 first: an IPv4 address replaces all of `lease`.
    virtual void addTo(NetLease& lease) const = 0;
    virtual bool hasConflict() const = 0;  // returns true if another device is using an address of this source
};

// For the sources of IPv4: configures the address and the default router on the interface in use. Returns false if the
// kernel rejects the address. If it rejects the router, this is only logged.
bool useIPv4Address(const NetLease& lease);
