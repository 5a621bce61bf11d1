// Whether a certificate leads to one that is trusted.
#pragma once

#include "manager/digcert/certificate.h"

// Dates are held against the phone's clock, once that is set.
bool loadCerts2X509Store(X509_STORE* store, const Certificates& trusted);

// The same in a store of its own, which until then does not look at dates at all.
std::shared_ptr<X509_STORE> storeOf(const Certificates& trusted);

// The certificate, then its issuers up to the trusted one; empty when it is not to be trusted.
Certificates verifiedChain(const Certificate& certificate, const Certificates& untrusted, const Certificates& trusted);
