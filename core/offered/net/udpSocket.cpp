#include "core/offered/net/udpSocket.h"

#include <sys/ioctl.h>

#include <cerrno>

#include "core/log/eventLog.h"
#include "core/net/ipAddress.h"
#include "core/net/socketQoS.h"
#include "platform/console/console.h"
#include "platform/network/socket.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int TIME_TO_LIVE = 64;
constexpr int BIND_ATTEMPTS = 5;  // the previous call's socket may not be closed yet

int socketFamily() {
    return stackConfiguredTo == IP_MODE_IPV4 ? AF_INET : AF_INET6;
}

// Converts the address to the family of the phone's sockets. Returns std::nullopt if that is not possible.
std::optional<SocketAddress> socketAddress(const char* text, int port) {
    CDSIPAddress address;
    if (port < 0 || port > UINT16_MAX || !address.setIPAddress(text))
        return std::nullopt;
    return SocketAddress::of(address.GetString(), static_cast<uint16_t>(port));
}

std::optional<SocketAddress> ownAddress(uint32_t ipv4, int port) {
    return socketAddress(socketFamily() == AF_INET ? ipv4Text(ipv4).c_str() : "::", port);
}

}  // namespace

int CUDPSocket::open() {
    m_socket = openSocket(socketFamily(), SOCK_DGRAM);
    if (!m_socket)
        logInfo("CUDPSocket::mSockFD is returning -1 and ERROR is %d", errno);
    return m_socket.get();
}

int CUDPSocket::Create() {
    if (m_socket) {
        logWarning("Inside CUDPSocket::Create () and mSockFD is: %d", m_socket.get());
        return m_socket.get();
    }
    if (open() != -1 && !m_settings.pushPlaying)
        SetTOS();
    return m_socket.get();
}

int CUDPSocket::Create(const char* address, int port) {
    if (m_socket) {
        logInfo("Inside CUDPSocket::Create () and mSockFD is: %d", m_socket.get());
        return m_socket.get();
    }
    if (open() == -1)
        return -1;
    const int on = 1;
    if (setsockopt(m_socket.get(), SOL_SOCKET, SO_REUSEADDR, &on, sizeof on) != 0)
        logInfo("SO_REUSEADDR OPTION FAILURE %d", errno);
    const auto own = address ? socketAddress(address, port) : ownAddress(m_settings.ownAddress, port);
    if (!own || !bindTo(*own)) {
        logInfo("Udp bind unsuccessful After Retries Attempt");
        Close();
        return -1;
    }
    if (!m_settings.pushPlaying)
        SetTOS();
    return m_socket.get();
}

bool CUDPSocket::bindTo(const SocketAddress& own) {
    for (int attempt = 1; bindSocket(m_socket.get(), own) != 0; ++attempt) {
        const int error = errno;
        printLine("\n CUDPSocket::Create bind fail audio rx: ip given: ip = %s port = %d error %d", own.text().c_str(),
                  own.port(), error);
        if (attempt == BIND_ATTEMPTS || taskDelay(10ms) != 0)
            return false;
    }
    return true;
}

int CUDPSocket::Connect(const char* address, int port) {
    m_connected = false;
    if (!m_socket)
        return -1;
    if (!address || port == 0) {
        printLine("Inside CUDPSocket :: Connect - address is NULLPOINTER and returning -1");
        return -1;
    }
    const auto peer = socketAddress(address, port);
    m_connected = peer && connect(m_socket.get(), peer->data(), peer->size()) == 0;
    return m_connected ? 1 : -1;
}

void CUDPSocket::resetFields() {
    *this = CUDPSocket(m_settings);
}

int CUDPSocket::Close() {
    printLine("Closing socket mSockFD %d ", m_socket.get());
    resetFields();
    return 1;
}

int CUDPSocket::Send(const void* data, size_t length) {
    return m_socket && m_connected ? static_cast<int>(send(m_socket.get(), data, length, 0)) : -1;
}

int CUDPSocket::Receive(void* buffer, size_t size) {
    if (!m_socket)
        return 0;
    if (m_blocking && waitReadable(m_socket.get(), m_receiveTime == 0s ? WAIT_FOREVER : m_receiveTime) != 1)
        return -1;
    // Does not block: a datagram with a wrong checksum wakes the task, but is then dropped.
    const ssize_t count = recv(m_socket.get(), buffer, size, MSG_DONTWAIT);
    if (count >= 0)
        return static_cast<int>(count);
    return !m_blocking && errno == EAGAIN ? 0 : -1;
}

int CUDPSocket::SetRecvTimeout(int seconds, int microseconds) {
    if (seconds < 0 || microseconds < 0)
        return -1;
    m_receiveTime = std::chrono::seconds(seconds) + std::chrono::microseconds(microseconds);
    return 1;
}

int CUDPSocket::SetBlocking(bool blocking) {
    int nonBlocking = !blocking;
    if (blocking != m_blocking && ioctl(m_socket.get(), FIONBIO, &nonBlocking) != 0)
        return -1;
    m_blocking = blocking;
    return 1;
}

int CUDPSocket::SetTOS() {
    if (setSocketQoS(m_socket.get(), m_settings.priority, m_settings.dscp << 2) == 0)
        return 1;
    logWarning("CUDPSocket: SetTOS: Error setting QOS/TOS socket parameters");
    return -1;
}

int CUDPSocket::SetTTL() {
    if (setsockopt(m_socket.get(), IPPROTO_IP, IP_TTL, &TIME_TO_LIVE, sizeof TIME_TO_LIVE) == 0)
        return 1;
    logWarning("set TTL error");
    return -1;
}

void CUDPSocket::SetAudioDSCP(int dscp) {
    if (setTypeOfService(m_socket.get(), dscp << 2) != 0)
        logWarning("set DSCPaud TOS error (%d)", dscp << 2);
}
