#include "manager/ras/link/ccmsSocket.h"

#include <netinet/tcp.h>
#include <openssl/rand.h>

#include <cerrno>
#include <system_error>

#include "core/log/eventLog.h"
#include "core/net/socketQoS.h"
#include "core/process/reboot.h"
#include "manager/data/setting.h"
#include "manager/ras/link/signallingLink.h"
#include "manager/ras/transport/transportAddress.h"
#include "platform/network/tcpStream.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr auto SEND_TIMEOUT = 2s;
constexpr auto CONNECT_TIMEOUT = 30s;
constexpr auto RETRY_INTERVAL = 2s;
constexpr int MAX_ROUNDS = 3;
constexpr int PORTS_PER_ROUND = 3;
constexpr int MAX_SEGMENT_LENGTH = 1456;

std::string lastError() {
    return std::generic_category().message(errno);
}

void markAsSignalling(int socket) {
    setSocketQoS(socket, setting<eDATA_L2QSIG>(), setting<eDATA_DSCPSIG>() << 2);
}

// Returns whether another local port may help: this one is in use, or the previous connection to the server still
// blocks it.
bool isLocalPortError(int error) {
    return error == EADDRINUSE || error == EADDRNOTAVAIL;
}

struct Attempt {
    Descriptor connected;
    bool tryAnotherPort = false;
};

Attempt connectFrom(uint16_t port, const SocketAddress& server) {
    Descriptor socket = openSocket(server.family(), SOCK_STREAM);
    if (!socket || !setSocketOption(socket.get(), SOL_SOCKET, SO_REUSEADDR, 1) ||
        bindSocket(socket.get(), SocketAddress::any(server.family(), port)) != 0) {
        logWarning("ccms socket could not bind to port %u: %s", port, lastError().c_str());
        return {.tryAnotherPort = true};
    }
    setSignallingOptions(socket.get());
    if (connectSocket(socket.get(), server, CONNECT_TIMEOUT) == 0)
        return {std::move(socket)};
    const int error = errno;
    if (error != ECANCELED)
        logWarning("CCMS 'TCP connect' to %s failed: %s", server.text().c_str(), lastError().c_str());
    return {.tryAnotherPort = isLocalPortError(error)};
}

}  // namespace

CCcmsSocket::CCcmsSocket(std::unique_ptr<Stream> stream, TpktFormat format)
    : m_stream(std::move(stream)), m_format(format), m_reader(format) {}

size_t CCcmsSocket::maxMessageLength() const {
    return isPlainTcp() ? 3068 : 3066;
}

bool CCcmsSocket::send(TpktKind kind, OctetView message) {
    if (message.size() > maxMessageLength()) {
        logWarning("A message of %zu octets is too long for the signalling connection", message.size());
        return false;
    }
    if (m_stream->sendAll(buildTpktFrame(m_format, kind, message), SEND_TIMEOUT) == StreamStatus::done)
        return true;
    if (!m_sendingFailed.exchange(true))
        logWarning("Sending to the call server failed");
    return false;
}

std::variant<TpktFrame, DisconnectReason> CCcmsSocket::receive() {
    for (;;) {
        if (std::optional<TpktFrame> frame = m_reader.next()) {
            if (frame->message.empty())
                return DisconnectReason::badFrame;
            return std::move(*frame);
        }
        if (m_reader.failed())
            return DisconnectReason::badFrame;
        std::array<uint8_t, TpktReader::MAX_MESSAGE_LENGTH> buffer;
        errno = 0;
        const Stream::Received received = m_stream->receiveSome(buffer, Deadline::never());
        if (received.status == StreamStatus::closed)
            return m_sendingFailed ? DisconnectReason::broken : DisconnectReason::closedGracefully;
        if (received.status != StreamStatus::done)
            return errno == ECONNRESET ? DisconnectReason::reset : DisconnectReason::broken;
        m_reader.add(std::span(buffer).first(received.count));
    }
}

void CCcmsSocket::shutDown() {
    m_stream->shutDown();
}

std::optional<int> CCcmsSocket::unacknowledgedRetransmits() const {
    return ::unacknowledgedRetransmits(m_stream->descriptor());
}

void CCcmsSocket::SetTOS() {
    markAsSignalling(m_stream->descriptor());
}

// Also limits how long TCP retransmits unacknowledged data. Otherwise this would take a quarter of an hour, since TCP
// sends no keep-alive probes during that time.
void CCcmsSocket::applyTCPKeepAlive(const LinkKeepAlive& keepAlive) {
    const int socket = m_stream->descriptor();
    const TcpKeepAlive times{keepAlive.idle, keepAlive.interval, keepAlive.probes};
    const std::chrono::milliseconds timeout = keepAlive.idle + keepAlive.interval * keepAlive.probes;
    const auto limit = static_cast<int>(std::min<int64_t>(timeout.count(), INT_MAX));
    if (!setTcpKeepAlive(socket, keepAlive.enabled ? std::optional(times) : std::nullopt) ||
        !setSocketOption(socket, IPPROTO_TCP, TCP_USER_TIMEOUT, keepAlive.enabled ? limit : 0))
        logWarning("ccms socket could not set its keep-alive: %s", lastError().c_str());
}

void setSignallingOptions(int socket) {
    if (!setSocketOption(socket, IPPROTO_TCP, TCP_NODELAY, 1))
        logWarning("ccms socket could not set TCP_NODELAY option");
    if (!setSocketOption(socket, IPPROTO_TCP, TCP_MAXSEG, MAX_SEGMENT_LENGTH))
        logWarning("ccms socket could not set TCP_MAXSEG option");
    markAsSignalling(socket);
}

Descriptor connectToServer(const ConnectionParameters& parameters) {
    const std::optional<SocketAddress> server = socketAddressOf(parameters.server, parameters.serverPort);
    if (parameters.server.IsEmpty() || !server) {
        logWarning("The call server wants its connection at an address that the phone cannot reach");
        return {};
    }
    uint16_t port = parameters.localPort;
    for (int attempts = 1; attempts <= MAX_ROUNDS * PORTS_PER_ROUND; ++attempts, port = getCallSigPort()) {
        if (Attempt attempt = connectFrom(port, *server); !attempt.tryAnotherPort)
            return std::move(attempt.connected);
        if (attempts % PORTS_PER_ROUND == 0 && taskDelay(RETRY_INTERVAL) != 0)
            return {};
    }
    rebootInTask("REBOOT due to CCMS socket failure");
    return {};
}

uint16_t getCallSigPort() {
    if (setting<eDATA_NVLOWSIGPORT>() == 0 || setting<eDATA_NVHIGHSIGPORT>() < setting<eDATA_NVLOWSIGPORT>()) {
        setSetting<eDATA_NVLOWSIGPORT>(1500);
        setSetting<eDATA_NVHIGHSIGPORT>(6500);
        setSetting<eDATA_NVLOWRTPPORT>(4000);
        setSetting<eDATA_NVHIGHRTPPORT>(10000);
    }
    const int low = setting<eDATA_NVLOWSIGPORT>();
    const int count = setting<eDATA_NVHIGHSIGPORT>() - low;
    uint16_t random = 0;
    RAND_bytes(reinterpret_cast<uint8_t*>(&random), sizeof random);
    return count > 0 ? low + random % count : low;
}
