// The phone's sockets for IKE: some UDP ports, and a TCP connection where UDP is blocked.
#pragma once

#include <functional>

#include "manager/vpn/ike/engine/ikeTransport.h"
#include "manager/vpn/ike/transport/ikeTcp.h"
#include "platform/files/descriptor.h"

class IkeSockets final : public IkeTransport {
public:
    using Receiver = std::function<void(const IkePath& path, OctetView message)>;

    IkeSockets(Scheduler& scheduler, IkePorts ports, uint32_t localAddress);  // the address is in host byte order

    bool isOpen() const { return !m_listeners.empty(); }  // false if no port could be opened
    std::vector<int> descriptors() const;                 // to wait for messages; may contain -1
    void receive(const Receiver& receiver);               // passes on the messages that have arrived; does not block

    void send(const IkePath& path, OctetView message) override;
    NatOffers natOffers() const override;
    uint16_t portWithoutNat() const override { return m_listeners.empty() ? IKE_PORT : m_listeners.front().port; }
    void openTcp(uint32_t gateway, std::function<void(bool isOpen)> opened) override {
        m_tcp.open(SocketAddress::ofIPv4(gateway, IKE_PORT), std::move(opened));
    }
    void closeTcp() override { m_tcp.close(); }

private:
    struct Listener {
        uint16_t port;
        Descriptor socket;
    };
    void receiveFrom(const Listener& listener, const Receiver& receiver);

    const IkePorts m_ports;
    const uint32_t m_localAddress;
    std::vector<Listener> m_listeners;
    IkeTcp m_tcp;
};
