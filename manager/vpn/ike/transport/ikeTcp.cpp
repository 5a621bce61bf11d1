/*
 * Opens a TCP connection in the background and cuts its stream into ISAKMP messages. open() starts
 * the first try, and checkConnection() polls it by timer until it succeeds or connect() has used
 * up all tries; either way m_opened is called once. After that, receive() collects octets in
 * m_received and deliverNext() passes on each complete message with the path of the latest send().
 */
#include "manager/vpn/ike/transport/ikeTcp.h"

#include <algorithm>
#include <cerrno>
#include <utility>

#include "manager/vpn/ike/message/isakmpReader.h"
#include "manager/vpn/log/vpnLog.h"

namespace {
constexpr int MAX_TRIES = 3;
constexpr auto POLL_INTERVAL = 50ms;
// 3 s / 50 ms = 60 checks, so three tries take at most about nine seconds.
constexpr int CHECKS_FOR_EACH_TRY = 3s / POLL_INTERVAL;
}  // namespace

void IkeTcp::open(const SocketAddress& gateway, std::function<void(bool isOpen)> opened) {
    close();
    m_gateway = gateway;
    m_opened = std::move(opened);
    m_tries = 0;
    connect();
}

void IkeTcp::close() {
    // Only the timer leads to later calls of m_opened, so none follows after this.
    m_timer.cancel();
    m_connecting = {};
    m_stream.reset();
    m_received.clear();
}

void IkeTcp::connect() {
    // The calls with m_tries at 0, 1 and 2 connect; the fourth call gives up.
    if (m_tries++ == MAX_TRIES) {
        vpnError("Failed to Create TCP Connection for IKE, connect failed.");
        close();
        // m_opened is emptied before the call, and close() is already done, so the callback may
        // call open() again without losing its new state.
        std::exchange(m_opened, nullptr)(false);
        return;
    }
    m_connecting = openSocket(AF_INET, SOCK_STREAM);
    bindSocket(m_connecting.get(), SocketAddress::ofIPv4(m_localAddress));
    m_checks = 0;
    checkConnection();
}

// A non-blocking connect continues in the background. The next call returns whether it has succeeded.
void IkeTcp::checkConnection() {
    if (connectSocket(m_connecting.get(), m_gateway, NO_WAIT) == 0) {
        m_stream = std::make_unique<TcpStream>(std::move(m_connecting));
        std::exchange(m_opened, nullptr)(true);
        return;
    }
    const bool isConnecting = errno == ETIMEDOUT || errno == EALREADY;
    // A refused try is dropped at once, but the next one still waits for the timer. If all three
    // are refused immediately, the failure is reported after about 150 ms.
    if (!isConnecting)
        m_connecting = {};
    const bool isLast = ++m_checks >= CHECKS_FOR_EACH_TRY;
    m_timer.start(POLL_INTERVAL, [this, isConnecting, isLast] {
        if (isConnecting && !isLast)
            checkConnection();
        else
            connect();
    });
}

void IkeTcp::send(const IkePath& path, OctetView message) {
    m_path = path;
    if (!m_stream || m_stream->sendAll(message, NO_WAIT) != StreamStatus::done)
        vpnWarning("ikudp_output, tcp send failed");
}

void IkeTcp::receive(const Receiver& receiver) {
    constexpr int MAX_BATCH = 32;  // so that a flood of messages does not delay the timers
    std::array<uint8_t, MAX_ISAKMP_MESSAGE_LENGTH> buffer;
    for (int count = 0; m_stream && count < MAX_BATCH; count++) {
        const Stream::Received received = m_stream->receiveSome(buffer, NO_WAIT);
        if (received.status == StreamStatus::timedOut)
            return;
        if (received.status != StreamStatus::done) {
            vpnInformation("TCP Connection closed");
            close();
            return;
        }
        m_received.insert(m_received.end(), buffer.begin(), buffer.begin() + received.count);
        // One read may contain several messages or only part of one; the rest stays in m_received
        // for the next read.
        while (m_stream && deliverNext(receiver)) {
        }
    }
}

// The receiver may close the connection while it handles the message.
bool IkeTcp::deliverNext(const Receiver& receiver) {
    if (m_received.size() < ISAKMP_HEADER_OCTETS)
        return false;
    const uint32_t length = messageLength(m_received);
    // A length below that of the header, such as 0, would remove too little from the buffer to
    // reach the next message. After a wrong length the start of the next message is unknown, so
    // the connection is closed.
    if (length < ISAKMP_HEADER_OCTETS || length > MAX_ISAKMP_MESSAGE_LENGTH) {
        vpnWarning("ISAKMP packet sent by peer too large to handle %u", length);
        close();
        return false;
    }
    if (m_received.size() < length)
        return false;
    // Copied and removed before the call, because close() in the receiver clears m_received.
    const Octets message(m_received.begin(), m_received.begin() + length);
    m_received.erase(m_received.begin(), m_received.begin() + length);
    receiver(m_path, message);
    return true;
}
