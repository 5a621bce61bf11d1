// A TCP connection for phase 1 and XAUTH, where UDP does not get through.
#pragma once

#include <functional>

#include "core/timers/scheduler.h"
#include "manager/vpn/ike/engine/isakmpSa.h"
#include "platform/network/tcpStream.h"

class IkeTcp {
public:
    using Receiver = std::function<void(const IkePath& path, OctetView message)>;

    IkeTcp(Scheduler& scheduler, uint32_t localAddress) : m_localAddress(localAddress), m_timer(scheduler) {}

    // Closes the former connection, and does not wait for the new one. `opened` is called within nine seconds, perhaps
    // before open() returns; but not after close().
    void open(const SocketAddress& gateway, std::function<void(bool isOpen)> opened);
    void close();

    int descriptor() const { return m_stream ? m_stream->descriptor() : -1; }  // -1 while it is not open
    // Does not wait. If the connection is not open, the message is lost. From now on, receive() says that the gateway's
    // messages come by `path`.
    void send(const IkePath& path, OctetView message);
    // Hands over what has arrived, without waiting. Closes the connection if the gateway has done so, or if a message
    // has an impossible length.
    void receive(const Receiver& receiver);

private:
    void tryAgain();
    void checkConnection();
    bool handOver(const Receiver& receiver);  // the first message received. False: it is not complete yet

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
