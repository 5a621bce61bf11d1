// A TCP connection for phase 1 and XAUTH, where UDP is blocked.
#pragma once

#include <functional>

#include "core/timers/scheduler.h"
#include "manager/vpn/ike/engine/isakmpSa.h"
#include "platform/network/tcpStream.h"

class IkeTcp {
public:
    using Receiver = std::function<void(const IkePath& path, OctetView message)>;

    IkeTcp(Scheduler& scheduler, uint32_t localAddress) : m_localAddress(localAddress), m_timer(scheduler) {}

    // Closes the previous connection. Does not block: `opened` is called within nine seconds, perhaps before open()
    // returns, but not after close().
    void open(const SocketAddress& gateway, std::function<void(bool isOpen)> opened);
    void close();

    int descriptor() const { return m_stream ? m_stream->descriptor() : -1; }  // returns -1 if it is not open
    // Does not block. Drops the message if the connection is not open. receive() then uses `path` for the messages of
    // the gateway.
    void send(const IkePath& path, OctetView message);
    // Passes on the messages that have arrived; does not block. Closes the connection if the gateway has closed it, or
    // if a message has an invalid length.
    void receive(const Receiver& receiver);

private:
    void connect();
    void checkConnection();
    bool deliverNext(const Receiver& receiver);  // returns false if no complete message has arrived

    const uint32_t m_localAddress;
    Scheduler::Timer m_timer;
    SocketAddress m_gateway;
    std::function<void(bool isOpen)> m_opened;
    int m_tries = 0;
    int m_checks = 0;
    Descriptor m_connecting;
    std::unique_ptr<TcpStream> m_stream;
    IkePath m_path;  // of the messages received
    Octets m_received;
};
