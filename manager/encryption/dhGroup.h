// Arithmetic in the Diffie-Hellman groups of RFC 2409 and RFC 3526. All have the generator 2.
#pragma once

#include <openssl/bn.h>

#include <cstddef>
#include <memory>

struct FreeBigNumber {
    void operator()(BIGNUM* number) const { BN_clear_free(number); }
};
using BigNumber = std::unique_ptr<BIGNUM, FreeBigNumber>;

// Numbered as in IKE.
enum class DhGroup { modp768 = 1, modp1024 = 2, modp1536 = 5, modp2048 = 14, modp3072 = 15 };

constexpr size_t dhGroupBytes(DhGroup group) {  // the length of the prime; 0 for an unknown group
    switch (group) {
        case DhGroup::modp768:
            return 96;
        case DhGroup::modp1024:
            return 128;
        case DhGroup::modp1536:
            return 192;
        case DhGroup::modp2048:
            return 256;
        case DhGroup::modp3072:
            return 384;
    }
    return 0;
}

// Return nullptr if OpenSSL fails or the group is unknown.
BigNumber dhPrime(DhGroup group);
BigNumber dhGenerator();
// Returns `base` to the power of the secret, modulo the group's prime. With the generator as base this is the phone's
// public value, and with the peer's public value the shared secret. Check first that 1 < peer's value < prime - 1.
BigNumber dhPower(DhGroup group, const BIGNUM& base, const BIGNUM& secretExponent);
