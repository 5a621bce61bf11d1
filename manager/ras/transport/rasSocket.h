// The phone's UDP socket for RAS.
#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "manager/ras/registration/rasDependencies.h"
#include "platform/files/descriptor.h"
#include "platform/network/socketAddress.h"

// Use only under the lock `libUserServices`. A task may wait on the shared descriptor without the lock, since the
// descriptor stays open until all owners have released it.
class CRASSocket : public RasPort {
public:
    using SharedDescriptor = std::shared_ptr<const Descriptor>;

    struct Received {
        CDSIPAddress sender;
        uint16_t port;                    // of the sender
        std::span<const uint8_t> octets;  // the message, within the buffer passed to Receive()
    };

    // `onNewDescriptor` is called when there is a new descriptor to wait on.
    explicit CRASSocket(std::function<void()> onNewDescriptor) : m_onNewDescriptor(std::move(onNewDescriptor)) {}

    // Binds to this local port, with a new socket if necessary. On failure, returns false and keeps the old socket.
    bool open(uint16_t port) override;
    bool send(std::span<const uint8_t> message, const CDSIPAddress& server, uint16_t port) override;
    void SetTOS() override;  // applies the packet priority from the settings
    void Close() { m_socket.reset(); }

    const SharedDescriptor& descriptor() const { return m_socket; }  // nullptr while the socket is closed
    // Does not block. Returns std::nullopt if there is no message or the socket is closed.
    std::optional<Received> Receive(std::span<uint8_t> buffer) const;

private:
    const std::function<void()> m_onNewDescriptor;
    SharedDescriptor m_socket;
    SocketAddress m_own;  // the address to which the socket is bound
};
