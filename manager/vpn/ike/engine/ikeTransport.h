// How messages get to the gateway.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"

class IkeTransport {
public:
    virtual ~IkeTransport() = default;

    // Never waits; what cannot be sent is lost, as it could be on its way.
    virtual void send(const IkePath& path, OctetView message) = 0;

    virtual NatOffers natOffers() const = 0;
    virtual uint16_t firstPort() const = 0;  // from which a new phase 1 goes out
    virtual void closeTcp() = 0;             // after phase 1 all goes by UDP
};
