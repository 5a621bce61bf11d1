/*
 * Computes HMACs with an OpenSSL context that setKey() prepares once and compute() restarts for
 * each message.
 */
#include "manager/encryption/hmac.h"

#include <openssl/core_names.h>

bool Hmac::setKey(const char* hash, std::span<const uint8_t> key) {
    EVP_MAC* hmac = EVP_MAC_fetch(nullptr, "HMAC", nullptr);
    std::unique_ptr<EVP_MAC_CTX, Free> context(hmac ? EVP_MAC_CTX_new(hmac) : nullptr);
    // The context holds its own reference to the algorithm.
    EVP_MAC_free(hmac);
    const OSSL_PARAM parameters[] = {
        OSSL_PARAM_construct_utf8_string(OSSL_MAC_PARAM_DIGEST, const_cast<char*>(hash), 0),
        OSSL_PARAM_construct_end()};
    if (key.empty() || !context || EVP_MAC_init(context.get(), key.data(), key.size(), parameters) != 1)
        return false;
    m_context = std::move(context);
    return true;
}

bool Hmac::compute(std::initializer_list<std::span<const uint8_t>> parts, std::span<uint8_t> digest) {
    // Without a key, init starts a new message under the stored one, also after a compute() that
    // stopped halfway.
    if (!m_context || EVP_MAC_init(m_context.get(), nullptr, 0, nullptr) != 1)
        return false;
    for (const auto& part : parts)
        if (EVP_MAC_update(m_context.get(), part.data(), part.size()) != 1)
            return false;
    size_t length = 0;
    // A digest that is too small makes final fail; one that is too large, such as 32 bytes for
    // SHA1, differs from the length 20.
    return EVP_MAC_final(m_context.get(), digest.data(), &length, digest.size()) == 1 && length == digest.size();
}
