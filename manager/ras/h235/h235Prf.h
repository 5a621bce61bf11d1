// The pseudo-random function that derives session keys: P_SHA1 of RFC 2246, section 5. The key is split into parts of
// 64 bytes, whose results are combined by XOR.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "manager/ras/h235/cryptoKey.h"

// Fills `out`. Returns false if the key is empty or OpenSSL fails.
bool H235PRF(std::span<const uint8_t> key, std::span<const uint8_t> seed, std::span<uint8_t> out);

// Derives a key of `length` bytes, but at most CryptoKey::MAX_LENGTH. The label identifies the purpose of the key, and
// `material` consists of both sides' nonces. Returns an empty key if the master key is empty or OpenSSL fails.
CryptoKey deriveKey(const CryptoKey& masterKey, std::string_view label, std::span<const uint8_t> material,
                    size_t length);
