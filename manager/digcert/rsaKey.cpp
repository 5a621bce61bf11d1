/*
 * Wraps OpenSSL's key generation and its RSA signature operations. Signing and recovering share
 * apply(), which needs a `begin` and an `operate` function that belong together; it sets no
 * digest, so the padding goes directly around the caller's data.
 */
#include "manager/digcert/rsaKey.h"

#include <openssl/rsa.h>

#include "manager/digcert/openSsl.h"
#include "platform/tasks/taskLib.h"

namespace {

using Operation = int(EVP_PKEY_CTX*, unsigned char*, size_t*, const unsigned char*, size_t);

std::optional<std::string> apply(int (*begin)(EVP_PKEY_CTX*), Operation* operate, EVP_PKEY* key,
                                 std::string_view data) {
    const Owned<EVP_PKEY_CTX, EVP_PKEY_CTX_free> context(EVP_PKEY_CTX_new(key, nullptr));
    // The padding can only be set after `begin` has chosen the operation.
    if (!context || begin(context.get()) != 1 || EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING) != 1)
        return std::nullopt;
    // This is the upper limit, 256 bytes for a key of 2048 bits. The operation replaces `length`
    // with the actual size, which is smaller for recovered data.
    std::string result(EVP_PKEY_get_size(key), '\0');
    size_t length = result.size();
    if (operate(context.get(), reinterpret_cast<unsigned char*>(result.data()), &length,
                reinterpret_cast<const unsigned char*>(data.data()), data.size()) != 1)
        return std::nullopt;
    return result.substr(0, length);
}

}  // namespace

PrivateKey generateRSAKey() {
    constexpr int LOWEST_PRIORITY = 254;
    const int callersPriority = taskPriorityGet(taskIdSelf());
    taskPrioritySet(taskIdSelf(), LOWEST_PRIORITY);
    PrivateKey key = owned(EVP_RSA_gen(RSA_KEY_BITS));
    // Restored before anyone looks at the key, so that a failure does not leave the task at low
    // priority.
    taskPrioritySet(taskIdSelf(), callersPriority);
    return key;
}

std::optional<std::string> dc_private_encrypt(EVP_PKEY* key, std::string_view data) {
    return apply(EVP_PKEY_sign_init, EVP_PKEY_sign, key, data);
}

std::optional<std::string> dc_public_decrypt(EVP_PKEY* key, std::string_view signature) {
    return apply(EVP_PKEY_verify_recover_init, EVP_PKEY_verify_recover, key, signature);
}
