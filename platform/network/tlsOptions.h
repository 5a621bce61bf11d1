// What all of the phone's TLS connections have in common, and what each user decides.
#pragma once

#include <openssl/types.h>

#include <functional>

struct TlsOptions {
    bool onlyTls12 = false;               // else also 1.0 and 1.1, for old servers
    bool secureRenegotiation = false;     // refuse a server that does not know it
    bool needsClientCertificate = false;  // of a server. A client always checks its peer's
    // Puts in the trusted certificates and the phone's own. Without it nobody is trusted. False: no connection is made.
    std::function<bool(SSL_CTX*)> loadCertificates;
    // Has the last word on each certificate of the peer's chain, the root first; `accepted` is OpenSSL's own verdict.
    // The name of the peer is the user's to check, here at depth 0 or after the handshake.
    std::function<bool(bool accepted, X509_STORE_CTX*)> verify;
};

enum class TlsRole { client, server };

// The options must outlive the context's handshakes. On a desk SSLKEYLOGFILE names a file that gets the keys of all
// connections, with which a capture can be read.
bool applyTlsOptions(SSL_CTX* context, TlsRole role, const TlsOptions& options);
