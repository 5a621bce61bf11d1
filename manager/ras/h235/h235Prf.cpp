#include "manager/ras/h235/h235Prf.h"

#include <openssl/crypto.h>

#include <algorithm>
#include <vector>

#include "manager/encryption/hmacSha1.h"

namespace {
constexpr size_t KEY_PART_LENGTH = 64;

bool xorWithPSha1(std::span<const uint8_t> keyPart, std::span<const uint8_t> seed, std::span<uint8_t> out) {
    HmacSha1 hmac;
    HmacSha1::Digest chain;
    HmacSha1::Digest block;
    if (!hmac.setKey(keyPart) || !hmac.compute({seed}, chain))
        return false;
    while (!out.empty()) {
        if (!hmac.compute({chain, seed}, block) || !hmac.compute({chain}, chain))
            return false;
        const size_t count = std::min(block.size(), out.size());
        for (size_t i = 0; i < count; ++i)
            out[i] ^= block[i];
        out = out.subspan(count);
    }
    return true;
}
}  // namespace

bool H235PRF(std::span<const uint8_t> key, std::span<const uint8_t> seed, std::span<uint8_t> out) {
    std::fill(out.begin(), out.end(), uint8_t{0});
    if (key.empty())
        return false;
    for (; !key.empty(); key = key.subspan(std::min(key.size(), KEY_PART_LENGTH)))
        if (!xorWithPSha1(key.first(std::min(key.size(), KEY_PART_LENGTH)), seed, out))
            return false;
    return true;
}

CryptoKey deriveKey(const CryptoKey& masterKey, std::string_view label, std::span<const uint8_t> material,
                    size_t length) {
    std::vector<uint8_t> seed(label.begin(), label.end());
    seed.insert(seed.end(), material.begin(), material.end());
    uint8_t derived[CryptoKey::MAX_LENGTH];
    const std::span<uint8_t> out = std::span(derived).first(std::min(length, sizeof derived));
    const CryptoKey key = H235PRF(masterKey.value(), seed, out) ? CryptoKey(out) : CryptoKey();
    OPENSSL_cleanse(derived, sizeof derived);
    return key;
}
