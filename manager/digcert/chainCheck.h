// Checks whether a certificate was issued by a trusted root, directly or through intermediate certificates, but not
// whether it has been revoked.
#pragma once

#include "manager/digcert/certificate.h"

// Adds trusted certificates to an OpenSSL store. Returns false if one cannot be added. If the phone's clock is set, the
// store checks dates as of this call, so use the store soon. Otherwise the caller must ignore date errors.
bool loadCerts2X509Store(X509_STORE* store, const Certificates& trusted);

// Creates such a store, to be used soon as well. It ignores all dates if the phone's clock is not set. Returns nullptr
// on failure.
std::shared_ptr<X509_STORE> storeOf(const Certificates& trusted);

// Returns the certificate followed by its issuers up to a root, which must be in `trusted`, or an empty list if the
// certificate is not trusted. `untrusted` may contain intermediate certificates.
Certificates verifiedChain(const Certificate& certificate, const Certificates& untrusted, const Certificates& trusted);

inline bool isCertTrustable(const Certificate& certificate, const Certificates& untrusted,
                            const Certificates& trusted) {
    return !verifiedChain(certificate, untrusted, trusted).empty();
}
