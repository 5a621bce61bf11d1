// TLS over a TCP connection. The phone can be client or server, regardless of which side has connected.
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

    // Call this before sending or receiving. A client sends `serverName` to the server (SNI) if it is a host name. The
    // name in the server's certificate is not checked: see TlsOptions::verify.
    StreamStatus handshake(Deadline deadline, const std::string& serverName = {});

    enum class Failure {
        none,         // also after a handshake that has timed out or was stopped
        setUp,        // the phone's own certificates or the options cannot be used
        connection,   // the TCP connection has failed or ended
        protocol,     // no common version or cipher, an alert from the peer, or the peer does not speak TLS
        certificate,  // the phone has rejected the peer's certificate
    };
    Failure failure() const;          // of the handshake, or of sending or receiving after it
    std::string failureText() const;  // for the log
    // Why the certificate was rejected: an X509_V_ERR_..., or the code that TlsOptions::verify has set. 0 if it was
    // not.
    long certificateError() const;

    // Call after the handshake. Returns the peer's certificate, followed by its issuers up to the trusted one. The
    // stream owns them. Returns an empty list if the peer has sent no certificate.
    std::vector<X509*> peerChain() const;

    void shutDown() override;  // also notifies the peer, if this is possible without blocking

private:
    Step trySend(OctetView octets) override;
    Step tryReceive(std::span<uint8_t> buffer) override;
    // During a renegotiation, one task may read the input for which another is waiting. So each tries again every
    // second.
    Deadline nextTry(const Deadline& deadline) const override { return earlier(deadline, Deadline::in(1s)); }
    Step stepAfter(int result, size_t count);

    const TlsOptions m_options;
    std::atomic<bool> m_established{false};
    mutable Mutex m_mutex;  // guards the members below; not locked while waiting for the peer
    std::unique_ptr<SSL, void (*)(SSL*)> m_connection;
    Failure m_failure = Failure::none;
    std::string m_failureText;
    long m_certificateError = 0;
};
