/*
 * Carries TPKT frames over a TCP connection, with TLS if a context is given. When the socket
 * becomes readable, read() drains it into the frame reader and passes each complete message to the
 * listener; send() goes the other way. A Link must be owned by a std::shared_ptr, since read() and
 * close() keep it alive while the listener may release it.
 */
#include "tools/callserver/link.h"

#include <netinet/tcp.h>
#include <openssl/err.h>
#include <openssl/ssl.h>

#include <fstream>

TlsContext loadTlsContext(const std::string& certificateFile, const std::string& keyFile) {
    TlsContext context(SSL_CTX_new(TLS_server_method()), SSL_CTX_free);
    if (SSL_CTX_use_certificate_chain_file(context.get(), certificateFile.c_str()) != 1 ||
        SSL_CTX_use_PrivateKey_file(context.get(), keyFile.c_str(), SSL_FILETYPE_PEM) != 1)
        throw BadCommand("cannot use " + certificateFile + " with " + keyFile);
    // Appends the TLS secrets to the file named by the environment variable, for decrypting
    // captured traffic. Without the variable, nothing is written.
    SSL_CTX_set_keylog_callback(context.get(), [](const SSL*, const char* line) {
        if (const char* file = std::getenv("SSLKEYLOGFILE"))
            std::ofstream(file, std::ios::app) << line << '\n';
    });
    return context;
}

Link::Link(Descriptor socket, const SocketAddress& peer, const TlsContext& tls, Listener& listener)
    : m_socket(std::move(socket)),
      m_peer(peer),
      m_tls(tls ? SSL_new(tls.get()) : nullptr, SSL_free),
      m_listener(listener),
      m_reading(whenReadable(m_socket.get(), [this] { read(); })) {
    const int noDelay = 1;
    setsockopt(m_socket.get(), IPPROTO_TCP, TCP_NODELAY, &noDelay, sizeof noDelay);
    if (!m_tls)
        return;
    SSL_set_fd(m_tls.get(), m_socket.get());
    // Only selects the server's role. The handshake takes place within the later calls of
    // SSL_read().
    SSL_set_accept_state(m_tls.get());
}

// Does not block. If a phone stops reading until the socket's buffer is full, it gets a truncated message, and will
// close the connection.
void Link::send(TpktKind kind, std::span<const uint8_t> message) {
    sendRaw(buildTpktFrame(format(), kind, message));
}

void Link::sendRaw(std::span<const uint8_t> octets) {
    if (!isOpen())
        return;
    if (m_tls)
        SSL_write(m_tls.get(), octets.data(), static_cast<int>(octets.size()));
    else
        ::send(m_socket.get(), octets.data(), octets.size(), 0);
}

void Link::close() {
    if (!isOpen())
        return;
    const auto kept = shared_from_this();
    m_reading.reset();
    m_socket = Descriptor();
    m_listener.closed(*this);
}

void Link::reset() {
    // With a linger time of zero, closing the socket sends RST and discards unsent data. The
    // option must be set while the descriptor is still open.
    const linger withReset{.l_onoff = 1, .l_linger = 0};
    setsockopt(m_socket.get(), SOL_SOCKET, SO_LINGER, &withReset, sizeof withReset);
    close();
}

void Link::read() {
    const auto kept = shared_from_this();
    const bool shouldContinue = readAll();
    // Frames that came before the end of the connection are still delivered. The listener may
    // close the link at any frame, hence the repeated isOpen().
    while (const auto frame = isOpen() ? m_reader.next() : std::nullopt)
        if (!frame->message.empty())
            m_listener.received(*this, *frame);
    if (!shouldContinue || m_reader.failed())
        close();
}

// Reads until nothing is left, because OpenSSL may hold decrypted octets for which the socket does
// not become readable again. Returns false if the connection has ended or failed.
bool Link::readAll() {
    // SSL_get_error() also looks at the thread's error queue, where an old error would be mistaken
    // for a failure of this connection.
    ERR_clear_error();
    for (std::array<uint8_t, 4096> buffer;;) {
        const int length = m_tls ? SSL_read(m_tls.get(), buffer.data(), buffer.size())
                                 : static_cast<int>(recv(m_socket.get(), buffer.data(), buffer.size(), 0));
        if (length <= 0)
            return m_tls ? SSL_get_error(m_tls.get(), length) == SSL_ERROR_WANT_READ : length < 0 && errno == EAGAIN;
        m_reader.add(std::span(buffer).first(length));
    }
}
