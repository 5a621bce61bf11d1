// The common options of the phone's TLS connections, from the settings and the certificate store.
#pragma once

#include "platform/network/tlsOptions.h"

// Sets the TLS versions, the trusted certificates and the phone's own certificate. OpenSSL verifies the peer's
// certificate, but ignores its dates while the phone's clock is not set. The caller must add the checks of the server's
// name (serverIdentity.h) and of revocation.
TlsOptions phoneTlsOptions();
// Adds an OCSP check to phoneTlsOptions() if OCSP_ENABLED is 1. Chains that end in the manufacturer's root are exempt.
TlsOptions withRevocation(TlsOptions options);

// Adds the trusted CAs. Returns false if some could not be added.
bool cmt_add_trustcerts_to_ctx(SSL_CTX* context);
// Returns false if the phone has no certificate, or if OpenSSL rejects it.
bool addDeviceCertificate(SSL_CTX* context);

// Returns whether this OpenSSL verification error means that the certificate is not yet valid, has expired, or has a
// malformed date.
bool isDateError(int verificationError);

// For OpenSSL verification callbacks: asks the OCSP responders about the certificate that is being verified. Returns
// true if it must be rejected, and sets the verification error. `requiresOcspResponse`: rejects the certificate also if
// its status is unknown, not only if it has been revoked.
bool refusedByOcsp(X509_STORE_CTX* check, bool requiresOcspResponse = true);
