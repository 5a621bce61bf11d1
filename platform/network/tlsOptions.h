// The options of a TLS connection.
#pragma once

#include <openssl/types.h>

#include <functional>

struct TlsOptions {
    // Allows only TLS 1.2, and rejects signatures with SHA-1 or MD5. If false, TLS 1.0 and 1.1 are also allowed, for
    // old servers. TLS 1.3 is never used.
    bool onlyTls12 = false;
    bool secureRenegotiation = false;  // rejects servers that do not support secure renegotiation
    // For TlsRole::server: rejects clients without a certificate. A client always checks the server's certificate.
    bool needsClientCertificate = false;
    // Loads the trusted certificates and the phone's own, when applyTlsOptions is called. Returns false on failure.
    // Without this function, only `verify` can accept a certificate.
    std::function<bool(SSL_CTX*)> loadCertificates;
    // Decides whether to accept each certificate of the peer's chain. OpenSSL calls this with `accepted` false for each
    // error, and then once with true. Without this function, any error rejects the peer. OpenSSL does not check the
    // peer's name: check it here at depth 0, or after the handshake.
    std::function<bool(bool accepted, X509_STORE_CTX*)> verify;
};

enum class TlsRole { client, server };

// Applies the options to an OpenSSL context. They must outlive all handshakes with this context. Returns false if
// loadCertificates has failed, or if OpenSSL has rejected an option. On a PC, the keys of all connections are written
// to the file in the environment variable SSLKEYLOGFILE.
bool applyTlsOptions(SSL_CTX* context, TlsRole role, const TlsOptions& options);
