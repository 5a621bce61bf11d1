// The phone's RSA keys, and the bare operations by which a key exchange signs with them.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "manager/digcert/certificate.h"

constexpr int RSA_KEY_BITS = 2048;

PrivateKey generateRSAKey();  // at the lowest priority, since it takes a phone long

// With the padding of PKCS #1 version 1.5.
std::optional<std::string> dc_private_encrypt(EVP_PKEY* key, std::string_view data);
std::optional<std::string> dc_public_decrypt(EVP_PKEY* key, std::string_view data);
