// The pseudo-random function by which session keys are made. It is P_SHA1 of RFC 2246, section 5. A key of more than 64
// bytes is split into parts of 64 bytes, and the results for the parts are combined by XOR.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "manager/ras/h235/cryptoKey.h"

// Fills `out`. False when the key is empty or OpenSSL fails.
bool H235PRF(std::span<const uint8_t> key, std::span<const uint8_t> seed, std::span<uint8_t> out);

// Makes a key of `length` bytes, or of CryptoKey::MAX_LENGTH if that is less. The label says what the key is for, the
// material is the random values of both sides. Empty: the master key is empty, or OpenSSL fails.
CryptoKey deriveKey(const CryptoKey& masterKey, std::string_view label, std::span<const uint8_t> material,
                    size_t length);
