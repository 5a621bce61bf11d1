// Sends the messages of IKE to the gateway. The thread "ike" has real sockets (transport/ikeSockets.h), tests have
// none.
#pragma once

#include <functional>

#include "manager/vpn/ike/engine/isakmpSa.h"

class IkeTransport {
public:
    virtual ~IkeTransport() = default;

    // Never waits. A message that cannot be sent counts as lost on the way.
    virtual void send(const IkePath& path, OctetView message) = 0;

    virtual NatOffers natOffers() const = 0;      // the kinds of NAT traversal that the phone can offer
    virtual uint16_t portWithoutNat() const = 0;  // the phone's port for a phase 1, as long as no NAT is known

    // Opens the TCP connection that all paths with `overTcp` share, and closes the former connection. Phase 1 and XAUTH
    // use them where UDP does not get through. `opened` is called within nine seconds, perhaps before openTcp()
    // returns, but not after closeTcp() or another openTcp().
    virtual void openTcp(uint32_t gateway, std::function<void(bool isOpen)> opened) = 0;
    virtual void closeTcp() = 0;
};
