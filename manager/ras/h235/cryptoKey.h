// A secret key of up to 20 bytes. The destructor wipes it from memory.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <span>

class CryptoKey {
public:
    static constexpr size_t MAX_LENGTH = 20;

    CryptoKey() = default;                                     // empty
    explicit CryptoKey(std::span<const uint8_t> bytes);        // only the first 20
    static CryptoKey sha1Of(std::span<const uint8_t> secret);  // returns an empty key if OpenSSL fails
    ~CryptoKey();
    CryptoKey(const CryptoKey&) = default;
    CryptoKey& operator=(const CryptoKey&) = default;

    std::span<const uint8_t> value() const { return std::span(m_bytes).first(m_length); }
    size_t length() const { return m_length; }
    bool empty() const { return m_length == 0; }

private:
    std::array<uint8_t, MAX_LENGTH> m_bytes{};
    size_t m_length = 0;
};
