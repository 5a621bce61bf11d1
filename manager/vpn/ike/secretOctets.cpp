/*
 * Wipes the memory before the vector frees it, with a call that compilers do not optimize away.
 */
#include "manager/vpn/ike/secretOctets.h"

#include <openssl/crypto.h>

SecretOctets::~SecretOctets() {
    OPENSSL_cleanse(data(), size());
}
