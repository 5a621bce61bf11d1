// Creates RSA keys for the phone, and makes and verifies the RSA signatures of a key exchange.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "manager/digcert/certificate.h"

constexpr int RSA_KEY_BITS = 2048;

// Returns nullptr on failure. Can take many seconds, during which the calling task has a lower priority.
PrivateKey generateRSAKey();

// dc_private_encrypt signs `data` itself, not its hash. Returns std::nullopt if the data is too long or the key cannot
// sign. dc_public_decrypt recovers the data from a signature. Returns std::nullopt if the signature was not made with
// this key. The padding is that of PKCS #1 version 1.5.
std::optional<std::string> dc_private_encrypt(EVP_PKEY* key, std::string_view data);
std::optional<std::string> dc_public_decrypt(EVP_PKEY* key, std::string_view signature);
