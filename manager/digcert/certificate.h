// Certificates and keys as values: copies share one OpenSSL object, which nobody changes. Null is none.
#pragma once

#include <openssl/types.h>

#include <memory>
#include <vector>

using Certificate = std::shared_ptr<X509>;
using Certificates = std::vector<Certificate>;
using PrivateKey = std::shared_ptr<EVP_PKEY>;

// Of an object that the caller owned until now.
Certificate owned(X509* certificate);
PrivateKey owned(EVP_PKEY* key);

// Of one that stays its owner's too.
Certificate shared(X509* certificate);
