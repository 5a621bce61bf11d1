// A key with its certificate and their issuers, as one file under a password.
#pragma once

#include <optional>
#include <string>

#include "manager/digcert/certificate.h"

struct Pkcs12Content {
    PrivateKey key;
    Certificate certificate;
    Certificates chain;
    std::string friendlyName;
};

std::string writePkcs12(const Pkcs12Content& content, const std::string& password);  // empty on failure

bool isPkcs12(std::string_view der);  // whole, whatever its password is

// None for a wrong password, a damaged file, and one without key or certificate.
std::optional<Pkcs12Content> readPkcs12(std::string_view der, const std::string& password);
