// Where the phone's address of one version of IP comes from, on the interface in use. A source puts the address on that
// interface; when it is destroyed it takes it off and gives it back. One task makes, uses and destroys it.
#pragma once

#include "manager/config/dhcp/netLease.h"

class AddressSource {
public:
    virtual ~AddressSource() = default;

    virtual void turn() = 0;          // some times a second while there is a link: takes what has happened
    virtual void linkCameBack() = 0;  // perhaps to another network

    virtual void describe(NetLease& lease) const = 0;  // adds what it has
    virtual bool hasConflict() const = 0;              // it has no address, because somebody else uses it
};

// For the sources of IPv4: address and router go on the interface in use. False when the kernel refuses the address.
bool useIPv4Address(const NetLease& lease);
