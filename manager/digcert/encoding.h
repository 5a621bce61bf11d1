// Certificates and keys as PEM, DER and PKCS#7. What cannot be read is null or empty.
#pragma once

#include <string>
#include <string_view>

#include "manager/digcert/certificate.h"

Certificates loadCertChain(std::string_view pem);  // all, up to the first that is damaged
std::string dc_x509_to_pem(const Certificates& certificates);

// Without a password the key is written in the clear. One that is in the clear is read whatever the password.
PrivateKey dc_pem_to_pkey(std::string_view pem, const std::string& password = {});
std::string dc_pkey_to_pem(const PrivateKey& key, const std::string& password = {});

Certificate DER_to_X509(std::string_view der);
std::string X509_to_DER(const Certificate& certificate);

Certificates extractCertsFromPKCS7(std::string_view der);  // of signed data
