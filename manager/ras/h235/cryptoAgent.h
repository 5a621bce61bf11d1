// Encrypts with single DES and a key made from the user's password. Older call servers use it for the login and for the
// keys of speech. It is too weak for anything new, and refused in FIPS mode.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>

// How the password becomes a key. The call server chooses it with the identifier of its algorithm.
enum class DesKeyMode { OLD = 1, NEW = 2 };

class CCryptoAgent {
public:
    // Writes the encrypted data to `out`, and returns their length, which is that of `data`. 0: refused, for FIPS mode,
    // fewer than 8 bytes, or an `out` shorter than `data`.
    static size_t _encrypt(std::span<const uint8_t> data, std::string_view password, DesKeyMode mode,
                           std::span<uint8_t> out);

    // Decrypts in place. False: refused, for FIPS mode or fewer than 8 bytes.
    static bool _decrypt(std::span<uint8_t> data, std::string_view password, DesKeyMode mode);
};
