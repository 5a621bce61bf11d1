// The UDP socket through which the phone speaks RAS with its call server.
#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "manager/ras/registration/rasDependencies.h"
#include "platform/files/descriptor.h"
#include "platform/network/socketAddress.h"

// To be used under the lock `libUserServices`. But a task may wait without it on a descriptor that it has taken from
// here: that stays open until the task lets go of it.
class CRASSocket : public RasPort {
public:
    using Shared = std::shared_ptr<const Descriptor>;

    struct Received {
        CDSIPAddress sender;
        uint16_t port;                    // of the sender
        std::span<const uint8_t> octets;  // the message, in the buffer that Receive got
    };

    // `replaced` is called when there is a new descriptor to wait on.
    explicit CRASSocket(std::function<void()> replaced) : m_replaced(std::move(replaced)) {}

    // Binds to this port of the phone, by a new socket if need be. False: that has failed, and the former socket stays.
    bool open(uint16_t port) override;
    bool send(std::span<const uint8_t> message, const CDSIPAddress& server, uint16_t port) override;
    void SetTOS() override;  // gives the packets the priority that the settings have now
    void Close() { m_socket.reset(); }

    const Shared& descriptor() const { return m_socket; }              // null while the socket is closed
    std::optional<Received> Receive(std::span<uint8_t> buffer) const;  // does not wait. None: no message, or not open

private:
    const std::function<void()> m_replaced;
    Shared m_socket;
    SocketAddress m_own;  // to which the socket is bound
};
