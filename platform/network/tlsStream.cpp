/*
 * Runs TLS over a connected socket with OpenSSL. The constructor prepares the connection, and
 * handshake() must succeed before octets can be sent or received. Each attempt makes one OpenSSL
 * call and hands its result to stepAfter, which translates it for the retry loop of Stream and
 * records the reason for a failure. m_mutex guards the connection and these records. It is locked
 * for one attempt and not during the wait that follows, so one task can send while another waits
 * for input.
 */
#include "platform/network/tlsStream.h"

#include <openssl/err.h>
#include <openssl/ssl.h>

#include <cerrno>
#include <mutex>
#include <system_error>

#include "platform/network/socketAddress.h"

namespace {

int sendWithoutSignal(BIO* bio, const char* octets, int count) {
    const ssize_t sent = send(static_cast<int>(BIO_get_fd(bio, nullptr)), octets, count, MSG_NOSIGNAL);
    BIO_clear_retry_flags(bio);
    // The retry flag makes OpenSSL report SSL_ERROR_WANT_WRITE instead of a system error. It is
    // cleared first, so that none remains from an earlier write.
    if (sent < 0 && errno == EAGAIN)
        BIO_set_retry_write(bio);
    return static_cast<int>(sent);
}

// Like OpenSSL's own BIO for sockets, but without the signal SIGPIPE if the peer has closed the connection.
const BIO_METHOD* socketMethod() {
    // All connections share this table, which is made once and never freed. Only the write
    // function differs from the standard one.
    static const BIO_METHOD* const method = [] {
        const BIO_METHOD* standard = BIO_s_socket();
        BIO_METHOD* made = BIO_meth_new(BIO_TYPE_SOCKET, "socket");
        BIO_meth_set_create(made, BIO_meth_get_create(standard));
        BIO_meth_set_destroy(made, BIO_meth_get_destroy(standard));
        BIO_meth_set_ctrl(made, BIO_meth_get_ctrl(standard));
        BIO_meth_set_read(made, BIO_meth_get_read(standard));
        BIO_meth_set_write(made, sendWithoutSignal);
        return made;
    }();
    return method;
}

SSL* newConnection(int socket, TlsRole role, const TlsOptions& options) {
    // SSL_new takes its own reference to the context, so releasing this one at the end of the
    // function leaves the context alive until the connection is freed.
    const std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> context(
        SSL_CTX_new(role == TlsRole::client ? TLS_client_method() : TLS_server_method()), SSL_CTX_free);
    if (!context || !applyTlsOptions(context.get(), role, options))
        return nullptr;
    SSL* connection = SSL_new(context.get());
    BIO* bio = connection ? BIO_new(socketMethod()) : nullptr;
    // SSL_free also accepts nullptr, which covers the case that SSL_new has failed.
    if (!bio) {
        SSL_free(connection);
        return nullptr;
    }
    // BIO_NOCLOSE leaves closing the socket to the Descriptor in Stream.
    BIO_set_fd(bio, socket, BIO_NOCLOSE);
    // The connection now owns the BIO, which serves both directions, and SSL_free releases it.
    SSL_set_bio(connection, bio, bio);
    SSL_set_options(connection, SSL_OP_IGNORE_UNEXPECTED_EOF);  // all protocols here know when a message is complete
    if (role == TlsRole::client)
        SSL_set_connect_state(connection);
    else
        SSL_set_accept_state(connection);
    return connection;
}

// OpenSSL keeps a separate error queue for each thread, so this must run in the thread whose call
// has failed. Peeking leaves the queue unchanged.
std::string lastLibraryError() {
    const char* reason = ERR_reason_error_string(ERR_peek_last_error());
    return reason ? reason : "unknown error";
}

}  // namespace

// newConnection gets m_options and not the parameter, because the context keeps a pointer to the
// options, and verifyCertificate uses it during the handshake.
TlsStream::TlsStream(Descriptor connected, TlsRole role, TlsOptions options)
    : Stream(std::move(connected)),
      m_options(std::move(options)),
      m_connection(newConnection(descriptor(), role, m_options), SSL_free) {
    if (m_connection)
        return;
    m_failure = Failure::setUp;
    m_failureText = lastLibraryError();
}

TlsStream::~TlsStream() {
    // This must happen here: in the destructor of Stream, the connection would already be gone.
    shutDown();
}

StreamStatus TlsStream::handshake(Deadline deadline, const std::string& serverName) {
    if (!m_connection)
        return StreamStatus::failed;
    // The server name extension carries host names only, so an IP address is not sent.
    if (!serverName.empty() && !SocketAddress::of(serverName, 0))
        SSL_set_tlsext_host_name(m_connection.get(), serverName.c_str());
    const Received result = retry(deadline, [this] {
        const std::lock_guard lock(m_mutex);
        // SSL_get_error also looks at the error queue of the thread. An old entry would make it
        // report a failure that does not belong to this call.
        ERR_clear_error();
        return stepAfter(SSL_do_handshake(m_connection.get()), 0);
    });
    m_established = result.status == StreamStatus::done;
    return result.status;
}

Stream::Step TlsStream::trySend(OctetView octets) {
    // Without this check, OpenSSL would try to do the handshake itself here, and m_connection may
    // be null.
    if (!m_established)
        return {Step::failed};
    const std::lock_guard lock(m_mutex);
    ERR_clear_error();
    size_t count = 0;
    // After needsRoom, OpenSSL expects the same octets again. sendAll ensures this: it repeats the
    // attempt with an unchanged view, and m_sending keeps other senders out.
    const int result = SSL_write_ex(m_connection.get(), octets.data(), octets.size(), &count);
    return stepAfter(result, count);
}

Stream::Step TlsStream::tryReceive(std::span<uint8_t> buffer) {
    if (!m_established)
        return {Step::failed};
    const std::lock_guard lock(m_mutex);
    ERR_clear_error();
    size_t count = 0;
    const int result = SSL_read_ex(m_connection.get(), buffer.data(), buffer.size(), &count);
    return stepAfter(result, count);
}

Stream::Step TlsStream::stepAfter(int result, size_t count) {
    // errno is saved first, since the calls below may change it.
    const int systemError = errno;
    switch (SSL_get_error(m_connection.get(), result)) {
        case SSL_ERROR_NONE:
            return {Step::moved, count};
        case SSL_ERROR_WANT_READ:
            return {Step::needsInput};
        case SSL_ERROR_WANT_WRITE:
            return {Step::needsRoom};
        // The peer has ended the connection, either with a TLS alert or, because of
        // SSL_OP_IGNORE_UNEXPECTED_EOF, by just closing it.
        case SSL_ERROR_ZERO_RETURN:
            m_failure = Failure::connection;
            m_failureText = "closed by the peer";
            return {Step::closed};
        case SSL_ERROR_SYSCALL:
            m_failure = Failure::connection;
            m_failureText = std::generic_category().message(systemError);
            // Composing the message may have changed errno, in which the caller finds the reason.
            errno = systemError;
            return {systemError == EPIPE ? Step::closed : Step::failed};
    }
    // What remains is a TLS error. The result of the verification tells whether a rejected
    // certificate was the cause: X509_V_OK means that it was something else.
    m_certificateError = SSL_get_verify_result(m_connection.get());
    const bool isCertificate = m_certificateError != X509_V_OK;
    m_failure = isCertificate ? Failure::certificate : Failure::protocol;
    m_failureText = isCertificate ? X509_verify_cert_error_string(m_certificateError) : lastLibraryError();
    return {Step::failed};
}

TlsStream::Failure TlsStream::failure() const {
    const std::lock_guard lock(m_mutex);
    return m_failure;
}

std::string TlsStream::failureText() const {
    const std::lock_guard lock(m_mutex);
    return m_failureText;
}

long TlsStream::certificateError() const {
    const std::lock_guard lock(m_mutex);
    return m_certificateError;
}

// The certificates still belong to the connection, so the pointers must not be freed or used after
// the stream is destroyed. Without a connection or a verified chain, `chain` is null, sk_X509_num
// returns -1, and the result is empty.
std::vector<X509*> TlsStream::peerChain() const {
    const std::lock_guard lock(m_mutex);
    std::vector<X509*> certificates;
    const STACK_OF(X509)* chain = m_connection ? SSL_get0_verified_chain(m_connection.get()) : nullptr;
    for (int i = 0; i < sk_X509_num(chain); ++i)
        certificates.push_back(sk_X509_value(chain, i));
    return certificates;
}

void TlsStream::shutDown() {
    // During the handshake, the mutex may be locked for a long time while the peer's certificate is checked.
    if (m_established) {
        const std::lock_guard lock(m_mutex);
        // OpenSSL does not allow SSL_shutdown after a fatal error. Otherwise, it tells the peer
        // that the stream ends here.
        if (m_failure == Failure::none)
            SSL_shutdown(m_connection.get());
    }
    // This comes last, since nothing can be sent once the socket is shut down.
    Stream::shutDown();
}
