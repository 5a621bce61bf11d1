// Checks whether a certificate was issued by a trusted root, directly or through others. Does not ask whether it was
// revoked.
#pragma once

#include "manager/digcert/certificate.h"

// Adds trusted certificates to a store of OpenSSL. False: one cannot be added. If the phone's clock is set, the store
// checks dates as of this call, so use the store soon. If not, the caller must forgive wrong dates.
bool loadCerts2X509Store(X509_STORE* store, const Certificates& trusted);

// Makes such a store. Use it soon, too. If the phone's clock is not set, it ignores all dates. Null: failure.
std::shared_ptr<X509_STORE> storeOf(const Certificates& trusted);

// Answers the certificate and then its issuers, up to a root, which must be in `trusted`. Empty: the certificate cannot
// be trusted. `untrusted` may help to find the issuers.
Certificates verifiedChain(const Certificate& certificate, const Certificates& untrusted, const Certificates& trusted);

inline bool isCertTrustable(const Certificate& certificate, const Certificates& untrusted,
                            const Certificates& trusted) {
    return !verifiedChain(certificate, untrusted, trusted).empty();
}
