// A signalling connection over TCP or TLS. The call server is the TLS server even if it has opened the connection.
#pragma once

#include <openssl/types.h>

#include "platform/h323/q931/tpkt.h"
#include "tools/callserver/addresses.h"
#include "tools/callserver/eventLoop.h"

using TlsContext = std::shared_ptr<SSL_CTX>;

// Throws BadCommand if the files cannot be used. If the environment variable SSLKEYLOGFILE is set, the keys of all
// connections are written to that file, for tshark.
TlsContext loadTlsContext(const std::string& certificateFile, const std::string& keyFile);

class Link : public std::enable_shared_from_this<Link> {
public:
    struct Listener {
        virtual ~Listener() = default;
        virtual void received(Link& link, const TpktFrame& frame) = 0;
        virtual void closed(Link& link) = 0;  // by either side; also called by close() and reset()
    };

    // `socket` must be non-blocking. `tls` is nullptr for plain TCP. Create links with std::make_shared.
    Link(Descriptor socket, const SocketAddress& peer, const TlsContext& tls, Listener& listener);

    const SocketAddress& peer() const { return m_peer; }
    bool isTls() const { return m_tls != nullptr; }
    bool isOpen() const { return static_cast<bool>(m_socket); }

    // These do nothing if the link is closed.
    void send(TpktKind kind, std::span<const uint8_t> message);
    void sendRaw(std::span<const uint8_t> octets);  // without a TPKT header, for malformed messages
    void close();
    void reset();  // closes it with a TCP reset

private:
    void read();
    bool readAll();  // returns false if the connection has ended
    TpktFormat format() const { return isTls() ? TpktFormat::WithKind : TpktFormat::Plain; }

    Descriptor m_socket;
    const SocketAddress m_peer;
    const std::unique_ptr<SSL, void (*)(SSL*)> m_tls;
    Listener& m_listener;
    TpktReader m_reader{format()};
    Subscription m_reading;
};
