// The UDP socket through which the phone speaks RAS.
#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "manager/ras/registration/rasNeighbours.h"
#include "platform/files/descriptor.h"
#include "platform/network/socketAddress.h"

// Used under the lock of registration, but for the wait on a descriptor that has been taken from it.
class CRASSocket : public RasPort {
public:
    using Shared = std::shared_ptr<const Descriptor>;

    struct Received {
        CDSIPAddress sender;
        uint16_t port;  // of the sender
        std::span<const uint8_t> octets;
    };

    explicit CRASSocket(std::function<void()> replaced) : m_replaced(std::move(replaced)) {}

    bool open(uint16_t port) override;
    bool send(std::span<const uint8_t> message, const CDSIPAddress& server, uint16_t port) override;
    void SetTOS() override;
    void Close() { m_socket.reset(); }

    const Shared& descriptor() const { return m_socket; }              // null while it is closed
    std::optional<Received> Receive(std::span<uint8_t> buffer) const;  // without waiting

private:
    const std::function<void()> m_replaced;
    Shared m_socket;
    SocketAddress m_own;
};
