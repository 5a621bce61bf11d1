// Creates the phone's RSA keys, and uses them for the signatures of a key exchange.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "manager/digcert/certificate.h"

constexpr int RSA_KEY_BITS = 2048;

PrivateKey generateRSAKey();  // may take many seconds, at the lowest priority

// The first function signs `data` itself, not its hash. The second one gets the data back from a signature. The padding
// is that of PKCS #1 version 1.5. None: the key or the data do not fit.
std::optional<std::string> dc_private_encrypt(EVP_PKEY* key, std::string_view data);
std::optional<std::string> dc_public_decrypt(EVP_PKEY* key, std::string_view signature);
