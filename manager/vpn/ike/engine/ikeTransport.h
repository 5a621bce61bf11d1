// How messages get to the gateway.
#pragma once

#include <functional>

#include "manager/vpn/ike/engine/isakmpSa.h"

class IkeTransport {
public:
    virtual ~IkeTransport() = default;

    // Never waits; what cannot be sent is lost, as it could be on its way.
    virtual void send(const IkePath& path, OctetView message) = 0;

    virtual NatOffers natOffers() const = 0;
    virtual uint16_t firstPort() const = 0;  // from which a new phase 1 goes out

    // Phase 1 may go by TCP, where UDP does not pass; after it all goes by UDP.
    virtual void openTcp(uint32_t gateway, std::function<void(bool isOpen)> opened) = 0;
    virtual void closeTcp() = 0;
};
