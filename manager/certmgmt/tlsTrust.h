// The options that all TLS connections of the phone share, from the settings and the certificate store.
#pragma once

#include "platform/network/tlsOptions.h"

// Sets the TLS versions, the trusted certificates and the phone's own one. OpenSSL checks the peer's certificate, but
// dates are ignored while the phone's clock is not set. The caller must add checks of the server's name
// (serverIdentity.h) and of revocation.
TlsOptions phoneTlsOptions();
// Adds a check by OCSP to phoneTlsOptions(), if OCSP_ENABLED is 1, but not for chains below the maker's root.
TlsOptions withRevocation(TlsOptions options);

bool cmt_add_trustcerts_to_ctx(SSL_CTX* context);  // adds the trusted authorities; false: some are missing
bool addDeviceCertificate(SSL_CTX* context);       // false: the phone has no certificate, or it cannot be used

// True when this verification error of OpenSSL means that the certificate is not valid yet, has expired, or has a
// damaged date.
bool isDateError(int verificationError);

// For a verification callback of OpenSSL: asks the OCSP responders about the certificate that is being checked. True:
// it must be refused; that is logged, and becomes the error of the check. `needsConsent`: a certificate is refused not
// only when it is revoked, but also when ocsp_verify() cannot tell.
bool refusedByOcsp(X509_STORE_CTX* check, bool needsConsent = true);
