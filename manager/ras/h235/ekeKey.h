// The phone's public value for a Diffie-Hellman exchange, encrypted with the user's password. Only a call server that
// knows the password can complete the exchange.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "manager/ras/h235/aesEncrypter.h"
#include "manager/ras/h235/dhLocalKey.h"

class EKEKey {
public:
    // Returns std::nullopt if OpenSSL fails.
    static std::optional<EKEKey> encrypt(const DHLocalKey& key, std::string_view password);

    const std::vector<uint8_t>& getKey() const { return m_key; }  // encrypted; has the length of the public value
    const AESEncrypter::IV& getIV() const { return m_iv; }

private:
    std::vector<uint8_t> m_key;
    AESEncrypter::IV m_iv{};
};
