// TLS over a TCP connection. The phone can be client or server, no matter which side has made the connection.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/network/stream.h"
#include "platform/network/tlsOptions.h"

class TlsStream final : public Stream {
public:
    TlsStream(Descriptor connected, TlsRole role, TlsOptions options);
    ~TlsStream() override;

    // Call this before sending or receiving. A client may tell the server which host name it wants (SNI). The name in
    // the server's certificate is not checked: see TlsOptions::verify.
    StreamStatus handshake(Deadline deadline, const std::string& serverName = {});

    enum class Failure {
        none,         // also after a handshake that has timed out or was stopped
        setUp,        // the phone's own certificates or the options cannot be used
        connection,   // the TCP connection has failed or ended
        protocol,     // no common version or cipher, an alert from the peer, or the peer does not speak TLS
        certificate,  // the phone has refused the peer's certificate
    };
    Failure failure() const;          // of the handshake, or of sending or receiving after it
    std::string failureText() const;  // for the log
    // Why the certificate was refused: an X509_V_ERR_..., or the code that TlsOptions::verify has set. 0: it was not.
    long certificateError() const;

    // After the handshake: the peer's certificate, then its issuers up to the trusted one. They belong to the stream.
    // Empty: the peer has sent no certificate.
    std::vector<X509*> peerChain() const;

    void shutDown() override;  // also tells the peer, if this is possible without waiting

private:
    Step trySend(OctetView octets) override;
    Step tryReceive(std::span<uint8_t> buffer) override;
    // While TLS renews its keys, one task may read the input for which another waits. So each tries again every second.
    Deadline nextTry(const Deadline& deadline) const override { return earlier(deadline, Deadline::in(1s)); }
    Step stepAfter(int result, size_t count);

    const TlsOptions m_options;
    std::atomic<bool> m_established{false};
    mutable Mutex m_mutex;  // guards the members below; it is not held during a wait
    std::unique_ptr<SSL, void (*)(SSL*)> m_connection;
    Failure m_failure = Failure::none;
    std::string m_failureText;
    long m_certificateError = 0;
};
