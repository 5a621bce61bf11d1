// Certificates and keys as shared pointers to OpenSSL objects, which nobody changes after their creation. A null
// pointer means that there is none.
#pragma once

#include <openssl/types.h>

#include <memory>
#include <vector>

using Certificate = std::shared_ptr<X509>;
using Certificates = std::vector<Certificate>;
using PrivateKey = std::shared_ptr<EVP_PKEY>;

// These take over an object that belonged to the caller.
Certificate owned(X509* certificate);
PrivateKey owned(EVP_PKEY* key);

// Takes a further reference to a certificate that belongs to somebody else, who may free theirs at any time.
Certificate shared(X509* certificate);
