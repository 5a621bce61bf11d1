// Reads and writes PKCS#12 files: a private key with its certificate and the issuers' certificates, encrypted with a
// password.
#pragma once

#include <optional>
#include <string>

#include "manager/digcert/certificate.h"

struct Pkcs12Content {
    PrivateKey key;
    Certificate certificate;
    Certificates chain;  // of the issuers
    std::string friendlyName;
};

std::string writePkcs12(const Pkcs12Content& content, const std::string& password);  // empty on failure

bool isPkcs12(std::string_view der);  // whether this is a complete file of this format; needs no password

// Returns std::nullopt if the password is wrong, the file is corrupt, or it does not hold a key with its certificate.
std::optional<Pkcs12Content> readPkcs12(std::string_view der, const std::string& password);
