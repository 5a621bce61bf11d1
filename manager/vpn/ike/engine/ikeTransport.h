// Sends IKE messages to the gateway. Implemented with sockets in transport/ikeSockets.h, and without them in tests.
#pragma once

#include <functional>

#include "manager/vpn/ike/engine/isakmpSa.h"

class IkeTransport {
public:
    virtual ~IkeTransport() = default;

    // Does not block. A message that cannot be sent is dropped.
    virtual void send(const IkePath& path, OctetView message) = 0;

    virtual NatOffers natOffers() const = 0;
    virtual uint16_t portWithoutNat() const = 0;  // the phone's port for phase 1 until a NAT is detected

    // Opens the TCP connection that all paths with `overTcp` share, and closes the previous one. Phase 1 and XAUTH use
    // it where UDP is blocked. `opened` is called within nine seconds, perhaps before openTcp() returns, but not after
    // closeTcp() or another openTcp().
    virtual void openTcp(uint32_t gateway, std::function<void(bool isOpen)> opened) = 0;
    virtual void closeTcp() = 0;
};
