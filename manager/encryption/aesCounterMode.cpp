/*
 * Wraps an OpenSSL context that keeps its key between packets, while apply restarts the key stream
 * at the given counter block each time.
 */
#include "manager/encryption/aesCounterMode.h"

#include <climits>

bool AesCounterMode::setKey(const u128& key) {
    std::unique_ptr<EVP_CIPHER_CTX, Free> context(EVP_CIPHER_CTX_new());
    if (!context || EVP_EncryptInit_ex(context.get(), EVP_aes_128_ctr(), nullptr, key.data(), nullptr) != 1)
        return false;
    m_context = std::move(context);
    return true;
}

bool AesCounterMode::apply(const u128& counter, std::span<const uint8_t> in, uint8_t* out) {
    // OpenSSL takes the length as an int, so a longer input is refused before the cast below.
    if (!m_context || in.size() > INT_MAX)
        return false;
    // With a null cipher and key, this call replaces just the counter block.
    if (EVP_EncryptInit_ex(m_context.get(), nullptr, nullptr, nullptr, counter.data()) != 1)
        return false;
    if (in.empty())
        return true;
    int written = 0;
    return EVP_EncryptUpdate(m_context.get(), out, &written, in.data(), static_cast<int>(in.size())) == 1 &&
           written == static_cast<int>(in.size());
}
