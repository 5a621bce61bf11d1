// The options of a TLS connection.
#pragma once

#include <openssl/types.h>

#include <functional>

struct TlsOptions {
    // Also refuses signatures by SHA-1 and MD5. False: also TLS 1.0 and 1.1, for old servers. TLS 1.3 is never used.
    bool onlyTls12 = false;
    bool secureRenegotiation = false;  // refuses a server that does not support secure renegotiation
    // For TlsRole::server. False: clients need no certificate. A client always checks the server's certificate.
    bool needsClientCertificate = false;
    // Loads the trusted certificates and the phone's own; applyTlsOptions calls it. False: it has failed. Without this
    // function only `verify` can accept a certificate.
    std::function<bool(SSL_CTX*)> loadCertificates;
    // Decides about each certificate of the peer's chain. OpenSSL calls this with `accepted` false for each fault, then
    // once with true. Without this function any fault refuses the peer. OpenSSL does not check the peer's name: do so
    // here at depth 0, or after the handshake.
    std::function<bool(bool accepted, X509_STORE_CTX*)> verify;
};

enum class TlsRole { client, server };

// Sets up OpenSSL for these options, which must live as long as handshakes are made with this context. False:
// loadCertificates has failed, or OpenSSL has refused an option. On a PC, the file that the environment variable
// SSLKEYLOGFILE names gets the keys of all connections.
bool applyTlsOptions(SSL_CTX* context, TlsRole role, const TlsOptions& options);
