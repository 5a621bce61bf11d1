#include "manager/ras/h235/dhLocalKey.h"

#include <openssl/rand.h>

#include <algorithm>

#include "platform/console/console.h"

namespace {
constexpr int PRIVATE_BITS = 200;
}

std::optional<DHLocalKey> DHLocalKey::generate() {
    DHLocalKey key;
    key.m_private.reset(BN_secure_new());
    const BigNumber generator = dhGenerator();
    if (key.m_private && generator &&
        BN_priv_rand(key.m_private.get(), PRIVATE_BITS, BN_RAND_TOP_ANY, BN_RAND_BOTTOM_ANY) == 1)
        key.m_public = dhPower(SERVER_GROUP, *generator, *key.m_private);
    if (!key.m_public) {
        printLine("DH_generate_key(m_DHKeys) Failed");
        return std::nullopt;
    }
    if (!key.randomize())
        return std::nullopt;
    return key;
}

bool DHLocalKey::randomize() {
    if (RAND_bytes(m_nonce.data(), m_nonce.size()) == 1)
        return true;
    printLine("Error generating OpenSSL rand bytes.");
    return false;
}

std::optional<SessionMaterial> DHLocalKey::materialWith(std::span<const uint8_t> remoteNonce) const {
    if (remoteNonce.size() < m_nonce.size())
        return std::nullopt;
    SessionMaterial material;
    const auto remotePart = std::copy(m_nonce.begin(), m_nonce.end(), material.begin());
    std::copy_n(remoteNonce.begin(), m_nonce.size(), remotePart);
    return material;
}

std::vector<uint8_t> DHLocalKey::publicValue() const {
    std::vector<uint8_t> bytes(BN_num_bytes(m_public.get()));
    BN_bn2bin(m_public.get(), bytes.data());
    return bytes;
}
