// Creates RSA keys for the phone. Makes and reads the signatures of a key exchange.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "manager/digcert/certificate.h"

constexpr int RSA_KEY_BITS = 2048;

PrivateKey generateRSAKey();  // null on failure. May take many seconds, and lowers the caller's priority meanwhile

// dc_private_encrypt signs `data` itself, not its hash. None: the data are too long, or the key cannot sign.
// dc_public_decrypt gets the data back from a signature. None: the signature was not made with this key.
// The padding is that of PKCS #1 version 1.5.
std::optional<std::string> dc_private_encrypt(EVP_PKEY* key, std::string_view data);
std::optional<std::string> dc_public_decrypt(EVP_PKEY* key, std::string_view signature);
