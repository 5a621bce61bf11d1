/*
 * Runs the negotiated cipher in CBC mode over whole blocks, without the padding of OpenSSL. Both
 * directions go through runCbc() and return the last encrypted block as the next IV, so the caller
 * must pass messages in their order. Padding is added before encryption and stays in the decrypted
 * body.
 */
#include "manager/vpn/ike/keys/payloadCipher.h"

#include <openssl/evp.h>

#include <memory>

#include "manager/digcert/openSsl.h"

namespace {

// An AES key of any length but 32 or 24 gets AES-128, and runCbc() then rejects it unless it has
// 16 octets.
const EVP_CIPHER* algorithm(IkeCipher cipher, size_t keyBytes) {
    if (cipher == IkeCipher::des)
        return EVP_des_cbc();
    if (cipher == IkeCipher::tripleDes)
        return EVP_des_ede3_cbc();
    return keyBytes == 32 ? EVP_aes_256_cbc() : keyBytes == 24 ? EVP_aes_192_cbc() : EVP_aes_128_cbc();
}

// In this order the values are 0 and 1, as EVP_CipherInit_ex() expects them.
enum class Direction { decrypt, encrypt };

std::optional<Octets> runCbc(Direction direction, IkeCipher cipher, OctetView key, OctetView iv, OctetView input) {
    std::optional<LegacyCiphers> singleDes;
    if (cipher == IkeCipher::des)
        singleDes.emplace();
    const Owned<EVP_CIPHER_CTX, EVP_CIPHER_CTX_free> context(EVP_CIPHER_CTX_new());
    const EVP_CIPHER* const kind = algorithm(cipher, key.size());
    Octets output(input.size());
    int length = 0;
    // EVP_CipherInit_ex() is not told the lengths of key and IV, so they are checked before it
    // reads them. With padding off, EVP_CipherUpdate() returns all blocks at once; otherwise it
    // would hold back the last one when decrypting.
    if (!context || key.size() != static_cast<size_t>(EVP_CIPHER_get_key_length(kind)) ||
        iv.size() != blockSize(cipher) ||
        EVP_CipherInit_ex(context.get(), kind, nullptr, key.data(), iv.data(), static_cast<int>(direction)) != 1 ||
        EVP_CIPHER_CTX_set_padding(context.get(), 0) != 1 ||
        EVP_CipherUpdate(context.get(), output.data(), &length, input.data(), static_cast<int>(input.size())) != 1)
        return std::nullopt;
    return output;
}

Octets lastBlock(IkeCipher cipher, OctetView encrypted) {
    const OctetView block = encrypted.last(blockSize(cipher));
    return {block.begin(), block.end()};
}

}  // namespace

std::optional<CipherText> encryptBody(IkeCipher cipher, OctetView key, OctetView iv, OctetView body) {
    const size_t block = blockSize(cipher);
    Octets padded(body.begin(), body.end());
    // Rounds up to whole blocks: with AES, 30 octets become 32, and 32 stay 32.
    padded.resize((body.size() + block - 1) / block * block);
    auto encrypted = runCbc(Direction::encrypt, cipher, key, iv, padded);
    if (!encrypted || encrypted->empty())
        return std::nullopt;
    Octets nextIv = lastBlock(cipher, *encrypted);
    return CipherText{std::move(*encrypted), std::move(nextIv)};
}

std::optional<PlainText> decryptBody(IkeCipher cipher, OctetView key, OctetView iv, OctetView body) {
    const size_t block = blockSize(cipher);
    if (body.size() <= block || body.size() % block != 0)
        return std::nullopt;
    auto plain = runCbc(Direction::decrypt, cipher, key, iv, body);
    if (!plain)
        return std::nullopt;
    // The IV comes from the encrypted input, not from the plain text.
    return PlainText{std::move(*plain), lastBlock(cipher, body)};
}
