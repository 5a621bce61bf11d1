// TLS over a TCP connection, in either role, whoever has made the connection.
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

    // Nothing is sent or received until this is done. A client may tell the server which name it wants.
    StreamStatus handshake(Deadline deadline, const std::string& serverName = {});

    enum class Failure {
        none,
        setUp,        // of the own certificates
        connection,   // TCP broke or ended
        protocol,     // no common version or cipher, an alert of the peer, or no TLS at all
        certificate,  // the peer's was refused
    };
    Failure failure() const;
    std::string failureText() const;  // for the log
    long certificateError() const;    // OpenSSL's number for why it was refused

    // After the handshake: the peer's certificate, then its issuers up to the trusted one. They belong to the stream.
    std::vector<X509*> peerChain() const;

    void shutDown() override;  // tells the peer, if that needs no waiting

private:
    Step trySend(OctetView octets) override;
    Step tryReceive(std::span<uint8_t> buffer) override;
    // While the keys are renewed one task may take the input that another waits for, so no wait is long.
    Deadline nextTry(const Deadline& deadline) const override { return earlier(deadline, Deadline::in(1s)); }
    Step stepAfter(int result, size_t count);

    const TlsOptions m_options;
    std::atomic<bool> m_established{false};
    mutable Mutex m_mutex;  // for what follows; held for one try, never for a wait
    std::unique_ptr<SSL, void (*)(SSL*)> m_connection;
    Failure m_failure = Failure::none;
    std::string m_failureText;
    long m_certificateError = 0;
};
