// Encrypts with single DES and a key derived from the user's password. Older call servers use this for logins and for
// media keys. Too weak for anything new, and refused in FIPS mode.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>

// How to derive the key from the password. The call server chooses this by the identifier of its algorithm.
enum class DesKeyMode { OLD = 1, NEW = 2 };

class CCryptoAgent {
public:
    // Writes the encrypted data to `out`, and returns the length of the data, which encryption does not change. Returns
    // 0 in FIPS mode, for less than 8 bytes, or if `out` is too small.
    static size_t _encrypt(std::span<const uint8_t> data, std::string_view password, DesKeyMode mode,
                           std::span<uint8_t> out);

    // Decrypts in place. Returns false in FIPS mode, or for less than 8 bytes.
    static bool _decrypt(std::span<uint8_t> data, std::string_view password, DesKeyMode mode);
};
