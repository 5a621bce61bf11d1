#include "manager/ras/h235/sharedSecret.h"

#include <openssl/crypto.h>

std::optional<SharedSecret> SharedSecret::compute(const DHLocalKey& local, const DHRemoteKey& remote) {
    const BigNumber shared = dhPower(SERVER_GROUP, remote.publicValue(), *local.m_private);
    SharedSecret secret(Bytes{});
    if (!shared || BN_bn2binpad(shared.get(), secret.m_bytes.data(), secret.m_bytes.size()) < 0)
        return std::nullopt;
    return secret;
}

SharedSecret::~SharedSecret() {
    OPENSSL_cleanse(m_bytes.data(), m_bytes.size());
}
