// Converts certificates and keys from and to PEM, DER and PKCS#7. Functions return nullptr or an empty value on
// failure.
#pragma once

#include <string>
#include <string_view>

#include "manager/digcert/certificate.h"

Certificates loadCertChain(std::string_view pem);  // all in the text, up to the first malformed one
std::string dc_x509_to_pem(const Certificates& certificates);

// Without a password the key is written unencrypted. The password is ignored when an unencrypted key is read.
PrivateKey dc_pem_to_pkey(std::string_view pem, const std::string& password = {});
std::string dc_pkey_to_pem(const PrivateKey& key, const std::string& password = {});

Certificate DER_to_X509(std::string_view der);
std::string X509_to_DER(const Certificate& certificate);

// Returns the certificates in a signed message, without checking the signature.
Certificates extractCertsFromPKCS7(std::string_view der);
