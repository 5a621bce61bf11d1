/*
 * Encrypts and decrypts ESP payloads with one OpenSSL context per object. setKey() picks the
 * algorithm by cipher and key length and prepares the context; apply() then only loads the
 * packet's IV into it. The null cipher has no context, so apply() leaves the octets as they are.
 */
#include "manager/vpn/packet/packetCipher.h"

#include "manager/digcert/openSsl.h"

namespace {

const char* nameOf(EspCipher cipher, size_t keyBytes) {
    if (cipher == EspCipher::des)
        return keyBytes == 8 ? "DES-CBC" : nullptr;
    if (cipher == EspCipher::tripleDes)
        return keyBytes == 24 ? "DES-EDE3-CBC" : nullptr;
    switch (keyBytes) {
        case 16:
            return "AES-128-CBC";
        case 24:
            return "AES-192-CBC";
        case 32:
            return "AES-256-CBC";
        default:
            return nullptr;
    }
}

}  // namespace

bool PacketCipher::setKey(EspCipher cipher, const Octets& key, Direction direction) {
    if (cipher == EspCipher::null)
        return true;
    const char* name = nameOf(cipher, key.size());
    if (!name)
        return false;
    std::unique_ptr<LegacyCiphers> legacy;
    // Single DES is in OpenSSL's legacy provider, not in the default one.
    if (cipher == EspCipher::des)
        legacy = std::make_unique<LegacyCiphers>();
    EVP_CIPHER* algorithm = EVP_CIPHER_fetch(nullptr, name, nullptr);
    std::unique_ptr<EVP_CIPHER_CTX, Free> context(EVP_CIPHER_CTX_new());
    const bool isReady = algorithm && context &&
                         EVP_CipherInit_ex2(context.get(), algorithm, key.data(), nullptr, direction, nullptr) == 1 &&
                         EVP_CIPHER_CTX_set_padding(context.get(), 0) == 1;
    // The context holds its own reference, so the fetched one is released on success and on
    // failure.
    EVP_CIPHER_free(algorithm);
    if (!isReady)
        return false;
    m_ivLength = EVP_CIPHER_CTX_get_iv_length(context.get());
    m_context = std::move(context);
    return true;
}

bool PacketCipher::apply(OctetView iv, std::span<uint8_t> blocks) {
    if (!m_context)
        return true;
    int length = 0;
    // The null arguments and -1 keep the algorithm, key and direction of setKey(). Without padding
    // a partial block is held back: 20 octets with AES give a length of 16, so the result is
    // false.
    return EVP_CipherInit_ex2(m_context.get(), nullptr, nullptr, iv.data(), -1, nullptr) == 1 &&
           EVP_CipherUpdate(m_context.get(), blocks.data(), &length, blocks.data(), static_cast<int>(blocks.size())) ==
               1 &&
           length == static_cast<int>(blocks.size());
}
