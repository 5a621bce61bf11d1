// Single DES under a key folded from the user's password, as older call servers use it for the login token and for
// media keys. Not for anything new; refused in FIPS mode.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>

bool fipsMode();

enum class DesKeyMode { OLD = 1, NEW = 2 };  // how the password becomes a key

class CCryptoAgent {
public:
    // Writes as many bytes as the data has. 0 when refused, and then nothing is written: in FIPS mode, for less than a
    // block of 8 bytes, and when the result does not fit.
    static size_t _encrypt(std::span<const uint8_t> data, std::string_view password, DesKeyMode mode,
                           std::span<uint8_t> out);

    // In place. False when refused: in FIPS mode and for less than a block.
    static bool _decrypt(std::span<uint8_t> data, std::string_view password, DesKeyMode mode);
};
