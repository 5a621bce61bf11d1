// Converts certificates and keys from and to PEM, DER and PKCS#7. After a failure the result is null or empty.
#pragma once

#include <string>
#include <string_view>

#include "manager/digcert/certificate.h"

Certificates loadCertChain(std::string_view pem);  // all in the text, up to the first damaged one
std::string dc_x509_to_pem(const Certificates& certificates);

// Without a password the key is written unencrypted. To read an unencrypted key, any password will do.
PrivateKey dc_pem_to_pkey(std::string_view pem, const std::string& password = {});
std::string dc_pkey_to_pem(const PrivateKey& key, const std::string& password = {});

Certificate DER_to_X509(std::string_view der);
std::string X509_to_DER(const Certificate& certificate);

// Returns the certificates in a signed message, but does not check the signature. None: `der` is no such message.
Certificates extractCertsFromPKCS7(std::string_view der);
