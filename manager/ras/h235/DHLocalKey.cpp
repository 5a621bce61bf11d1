#include "manager/ras/h235/DHLocalKey.h"

#include <openssl/rand.h>

#include <cstdio>

namespace {
constexpr int PRIVATE_BITS = 200;

struct FreeContext {
    void operator()(BN_CTX* context) const { BN_CTX_free(context); }
};
using Context = std::unique_ptr<BN_CTX, FreeContext>;
}  // namespace

std::optional<DHLocalKey> DHLocalKey::generate() {
    DHLocalKey key;
    key.m_private.reset(BN_secure_new());
    key.m_public.reset(BN_new());
    const Number prime(BN_get_rfc2409_prime_1024(nullptr));
    const Number generator(BN_new());
    const Context context(BN_CTX_new());
    if (!key.m_private || !key.m_public || !prime || !generator || !context)
        return std::nullopt;
    BN_set_flags(key.m_private.get(), BN_FLG_CONSTTIME);
    if (BN_set_word(generator.get(), 2) != 1 ||
        BN_priv_rand(key.m_private.get(), PRIVATE_BITS, BN_RAND_TOP_ANY, BN_RAND_BOTTOM_ANY) != 1 ||
        BN_mod_exp(key.m_public.get(), generator.get(), key.m_private.get(), prime.get(), context.get()) != 1) {
        std::printf("DH_generate_key(m_DHKeys) Failed\n");
        return std::nullopt;
    }
    if (!key.randomize())
        return std::nullopt;
    return key;
}

bool DHLocalKey::randomize() {
    if (RAND_bytes(m_random.data(), m_random.size()) == 1)
        return true;
    std::printf("Error generating OpenSSL rand bytes.\n");
    return false;
}

std::vector<uint8_t> DHLocalKey::publicValue() const {
    std::vector<uint8_t> bytes(BN_num_bytes(m_public.get()));
    BN_bn2bin(m_public.get(), bytes.data());
    return bytes;
}

std::optional<DHLocalKey::Secret> DHLocalKey::sharedSecret(std::span<const uint8_t> remotePublicValue) const {
    if (remotePublicValue.empty() || remotePublicValue.size() > SECRET_LENGTH)
        return std::nullopt;
    const Number remote(BN_bin2bn(remotePublicValue.data(), static_cast<int>(remotePublicValue.size()), nullptr));
    const Number prime(BN_get_rfc2409_prime_1024(nullptr));
    const Number highest(BN_dup(prime.get()));
    const Number shared(BN_new());
    const Context context(BN_CTX_new());
    if (!remote || !prime || !highest || !shared || !context || BN_sub_word(highest.get(), 1) != 1)
        return std::nullopt;
    // 0, 1 and the prime less 1 have powers that anyone can tell.
    if (BN_is_zero(remote.get()) || BN_is_one(remote.get()) || BN_cmp(remote.get(), highest.get()) >= 0)
        return std::nullopt;
    Secret secret;
    if (BN_mod_exp(shared.get(), remote.get(), m_private.get(), prime.get(), context.get()) != 1 ||
        BN_bn2binpad(shared.get(), secret.data(), secret.size()) != static_cast<int>(secret.size()))
        return std::nullopt;
    return secret;
}
