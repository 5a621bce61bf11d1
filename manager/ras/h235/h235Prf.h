// The pseudo-random function that session keys are derived with: P_SHA1 of RFC 2246, section 5, and for keys of more
// than 64 bytes the XOR of its results for every 64 bytes of them.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "manager/ras/h235/cryptoKey.h"

bool H235PRF(std::span<const uint8_t> key, std::span<const uint8_t> seed, std::span<uint8_t> out);

// The key of the given length for the label and the random material of both sides; empty when it cannot be derived.
CryptoKey deriveKey(const CryptoKey& masterKey, std::string_view label, std::span<const uint8_t> material,
                    size_t length);
