#include "core/net/CUDPSocket.h"

#include <sys/ioctl.h>

#include <cerrno>
#include <cstdio>

#include "core/CDSIPAddress.h"
#include "core/eventLog.h"
#include "core/net/socketQoS.h"
#include "platform/network/socket.h"
#include "platform/taskLib.h"

namespace {

constexpr int TIME_TO_LIVE = 64;
constexpr int BIND_ATTEMPTS = 5;  // the port of the last call may still be in use for a moment

int socketFamily() {
    return stackConfiguredTo == IP_MODE_IPV4 ? AF_INET : AF_INET6;
}

std::optional<SocketAddress> peerAddress(const char* text, int port) {
    CDSIPAddress address;
    if (!text || port <= 0 || port > 65535 || !address.setIPAddress(text))
        return std::nullopt;
    return SocketAddress::of(address.GetString(), static_cast<uint16_t>(port));
}

}  // namespace

int CUDPSocket::open() {
    m_socket = openSocket(socketFamily(), SOCK_DGRAM);
    if (!m_socket)
        logEventf(6, 0, "CUDPSocket::mSockFD is returning -1 and ERROR is %d\n", errno);
    return m_socket.get();
}

int CUDPSocket::Create() {
    if (m_socket || open() == -1)
        return m_socket.get();
    if (!audioSocketSettings().pushPlaying)
        SetTOS();
    return m_socket.get();
}

int CUDPSocket::Create(const char* address, int port) {
    if (m_socket || open() == -1)
        return m_socket.get();
    const int on = 1;
    setsockopt(m_socket.get(), SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    if (bindTo(address, port) != 0) {
        logEventf(6, errno, "\nUdp bind unsuccessful After Retries Attempt \n");
        Close();
        return -1;
    }
    if (!audioSocketSettings().pushPlaying)
        SetTOS();
    return m_socket.get();
}

int CUDPSocket::bindTo(const char* address, int port) {
    SocketAddress own = SocketAddress::any(socketFamily(), static_cast<uint16_t>(port));
    if (address) {
        const auto given = peerAddress(address, port);
        if (!given)
            return -1;
        own = *given;
    } else if (socketFamily() == AF_INET) {
        own = SocketAddress::ofIPv4(audioSocketSettings().ownAddress, static_cast<uint16_t>(port));
    }
    for (int attempt = 1; bindSocket(m_socket.get(), own) != 0; ++attempt)
        if (attempt == BIND_ATTEMPTS || taskDelay(1) != 0)
            return -1;
    return 0;
}

int CUDPSocket::Connect(const char* address, int port) {
    m_connected = false;
    const auto peer = peerAddress(address, port);
    if (!m_socket || !peer || connect(m_socket.get(), peer->data(), peer->size()) != 0)
        return -1;
    m_connected = true;
    return 1;
}

int CUDPSocket::Close() {
    *this = CUDPSocket();
    return 1;
}

int CUDPSocket::Send(const void* data, size_t length) {
    return m_socket && m_connected ? static_cast<int>(send(m_socket.get(), data, length, 0)) : -1;
}

int CUDPSocket::Receive(void* buffer, size_t size) {
    if (!m_socket)
        return 0;
    if (m_blocking && waitReadable(m_socket.get(), m_receiveTicks) != 1)
        return -1;
    // A damaged datagram wakes the task and is then dropped: never wait for another one here.
    const ssize_t count = recv(m_socket.get(), buffer, size, MSG_DONTWAIT);
    if (count >= 0)
        return static_cast<int>(count);
    return !m_blocking && errno == EAGAIN ? 0 : -1;
}

int CUDPSocket::SetRecvTimeout(int seconds, int microseconds) {
    if (seconds < 0 || microseconds < 0)
        return -1;
    const int64_t time = int64_t{seconds} * 1000000 + microseconds;
    const int64_t ticks = (time * sysClkRateGet() + 999999) / 1000000;
    m_receiveTicks = ticks == 0 ? WAIT_FOREVER : static_cast<int>(ticks);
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
    const AudioSocketSettings settings = audioSocketSettings();
    if (setSocketQoS(m_socket.get(), settings.priority, settings.dscp << 2) == 0)
        return 1;
    logEventLevel4("CUDPSocket: SetTOS: Error setting QOS/TOS socket parameters", 0);
    return -1;
}

int CUDPSocket::SetTTL() {
    if (setsockopt(m_socket.get(), IPPROTO_IP, IP_TTL, &TIME_TO_LIVE, sizeof TIME_TO_LIVE) == 0)
        return 1;
    logEventLevel4("set TTL error", 0);
    return -1;
}

void CUDPSocket::SetAudioDSCP(int dscp) {
    if (setTypeOfService(m_socket.get(), dscp << 2) != 0)
        logEventLevel4("set DSCPaud TOS error", dscp << 2);
}
