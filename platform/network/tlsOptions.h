// The options of a TLS connection.
#pragma once

#include <openssl/types.h>

#include <functional>

struct TlsOptions {
    bool onlyTls12 = false;               // false: also TLS 1.0 and 1.1, for old servers
    bool secureRenegotiation = false;     // refuses a server that does not support secure renegotiation
    bool needsClientCertificate = false;  // for TlsRole::server. A client always checks the server's certificate
    // Loads the trusted certificates and the phone's own. Without this function no peer is trusted. False: the
    // connection fails.
    std::function<bool(SSL_CTX*)> loadCertificates;
    // Decides about each certificate of the peer's chain, the root first. `accepted` is OpenSSL's own decision. OpenSSL
    // does not check the peer's name: do so here at depth 0, or after the handshake.
    std::function<bool(bool accepted, X509_STORE_CTX*)> verify;
};

enum class TlsRole { client, server };

// Sets up OpenSSL for these options, which must live as long as handshakes are made with this context. False:
// loadCertificates has failed, or OpenSSL has refused an option. For developers on a desk machine: the keys of all
// connections go into the file that SSLKEYLOGFILE names, so that a captured connection can be read.
bool applyTlsOptions(SSL_CTX* context, TlsRole role, const TlsOptions& options);
