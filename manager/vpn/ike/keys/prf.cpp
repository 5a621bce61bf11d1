/*
 * Wraps the hash, HMAC and random functions of OpenSSL for the key derivation. digest() and prf()
 * first join their parts into one buffer, so only the order of the octets counts, not where one
 * part ends. They report failure by an empty result, whereas the random functions throw.
 */
#include "manager/vpn/ike/keys/prf.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <stdexcept>

namespace {

SecretOctets joined(OctetParts parts) {
    size_t octets = 0;
    for (const OctetView part : parts)
        octets += part.size();
    SecretOctets all;
    all.reserve(octets);  // a reallocation would leave a copy of the secrets in memory
    for (const OctetView part : parts)
        all.insert(all.end(), part.begin(), part.end());
    return all;
}

// Must agree with hashOctets(), which sets the size of the buffers that OpenSSL fills.
const EVP_MD* algorithm(IkeHash hash) {
    return hash == IkeHash::md5 ? EVP_md5() : EVP_sha1();
}

}  // namespace

Octets digest(IkeHash hash, OctetParts parts) {
    const SecretOctets all = joined(parts);
    Octets result(hashOctets(hash));
    return EVP_Digest(all.data(), all.size(), result.data(), nullptr, algorithm(hash), nullptr) == 1 ? result
                                                                                                     : Octets{};
}

SecretOctets prf(IkeHash hash, OctetView key, OctetParts parts) {
    const SecretOctets all = joined(parts);
    SecretOctets result(hashOctets(hash));
    const uint8_t none = 0;
    // An empty view may hold a null pointer, so HMAC() gets the address of `none` with a length of
    // 0 and does not read it.
    return HMAC(algorithm(hash), key.empty() ? &none : key.data(), static_cast<int>(key.size()), all.data(), all.size(),
                result.data(), nullptr)
               ? result
               : SecretOctets{};
}

bool sameSecret(OctetView one, OctetView other) {
    // The sizes must be equal first, because CRYPTO_memcmp() reads the same number of octets from
    // both.
    return one.size() == other.size() && !one.empty() && CRYPTO_memcmp(one.data(), other.data(), one.size()) == 0;
}

Octets randomOctets(size_t count) {
    Octets octets(count);
    // Throws so that no caller can go on with the zeros that the buffer starts with.
    if (RAND_bytes(octets.data(), static_cast<int>(count)) != 1)
        throw std::runtime_error("OpenSSL has no random octets");
    return octets;
}

uint32_t randomNumber() {
    return static_cast<uint32_t>(OctetReader(randomOctets(4)).u32());
}
