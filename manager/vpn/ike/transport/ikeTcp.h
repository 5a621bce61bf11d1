// One connection by which phase 1 can go where UDP does not pass. Messages follow one another without a frame.
#pragma once

#include <functional>

#include "core/timers/agenda.h"
#include "manager/vpn/ike/engine/isakmpSa.h"
#include "platform/network/tcpStream.h"

class IkeTcp {
public:
    using Receiver = std::function<void(const IkePath& path, OctetView message)>;

    IkeTcp(Agenda& agenda, uint32_t localAddress) : m_localAddress(localAddress), m_timer(agenda) {}

    void open(const SocketAddress& gateway, std::function<void(bool isOpen)> opened);  // tells within nine seconds
    void close();

    int descriptor() const { return m_stream ? m_stream->descriptor() : -1; }  // -1 while it is not open
    void send(const IkePath& path, OctetView message);
    void receive(const Receiver& receiver);

private:
    void tryAgain();
    void look();
    bool handOn(const Receiver& receiver);

    const uint32_t m_localAddress;
    Agenda::Timer m_timer;
    SocketAddress m_gateway;
    std::function<void(bool isOpen)> m_opened;
    int m_tries = 0;
    int m_looks = 0;
    Descriptor m_connecting;
    std::unique_ptr<TcpStream> m_stream;
    IkePath m_path;  // that the answers take
    Octets m_received;
};
