// Certificates and keys as shared pointers to OpenSSL objects, which are immutable once created.
#pragma once

#include <openssl/types.h>

#include <memory>
#include <vector>

using Certificate = std::shared_ptr<X509>;
using Certificates = std::vector<Certificate>;
using PrivateKey = std::shared_ptr<EVP_PKEY>;

// Take ownership of the object.
Certificate owned(X509* certificate);
PrivateKey owned(EVP_PKEY* key);

// Adds a reference to a certificate that has another owner, such as an OpenSSL structure.
Certificate shared(X509* certificate);
