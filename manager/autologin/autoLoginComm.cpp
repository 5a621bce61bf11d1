#include "manager/autologin/autoLoginComm.h"

#include "core/log/rateLimitedLog.h"
#include "manager/certmgmt/tlsTrust.h"
#include "manager/data/setting.h"
#include "platform/network/tcpStream.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr auto HANDSHAKE_TIMEOUT = 10s;
constexpr auto SEND_TIMEOUT = 2s;
constexpr TcpKeepAlive KEEP_ALIVE{30s, 10s, 4};
constexpr size_t MAX_LINE_LENGTH = 1022;

TlsOptions serverOptions() {
    TlsOptions options = withRevocation(phoneTlsOptions());
    options.needsClientCertificate = setting<eDATA_SSO_CLIENT_CERT>() == 1;
    return options;
}

}  // namespace

AutoLoginComm::AutoLoginComm(Descriptor connected) : m_stream(std::move(connected), TlsRole::server, serverOptions()) {}

std::unique_ptr<AutoLoginComm> AutoLoginComm::accept(int listener) {
    Descriptor connected = acceptTcp(listener, NO_WAIT);
    if (!connected)
        return nullptr;
    setTcpKeepAlive(connected.get(), KEEP_ALIVE);
    auto connection = std::make_unique<AutoLoginComm>(std::move(connected));
    const StreamStatus status = connection->m_stream.handshake(HANDSHAKE_TIMEOUT);
    if (status == StreamStatus::done)
        return connection;
    static RateLimitedLog log;
    log.warn("SSO - SSL accept error: %s",
             status == StreamStatus::timedOut ? "too slow" : connection->m_stream.failureText().c_str());
    return nullptr;
}

std::optional<std::string> AutoLoginComm::nextLine() {
    while (!m_hasEnded) {
        if (const size_t end = m_received.find('\n'); end < MAX_LINE_LENGTH) {
            std::string line = m_received.substr(0, end);
            m_received.erase(0, end + 1);
            return line;
        }
        std::array<uint8_t, MAX_LINE_LENGTH> buffer;
        const Stream::Received received = m_received.size() < MAX_LINE_LENGTH ? m_stream.receiveSome(buffer, NO_WAIT)
                                                                              : Stream::Received{StreamStatus::failed};
        if (received.status == StreamStatus::timedOut)
            break;
        m_hasEnded = received.status != StreamStatus::done;
        m_received += textOf(std::span(buffer).first(received.count));
    }
    return std::nullopt;
}

void AutoLoginComm::send(const std::string& line) {
    if (m_stream.sendAll(octetsOf(line), SEND_TIMEOUT) != StreamStatus::done)
        m_hasEnded = true;
}
