/*
 * Wraps OpenSSL's big-number arithmetic for a Diffie-Hellman exchange, handing out results in
 * owning pointers that clear the number when they let go of it.
 */
#include "manager/encryption/dhGroup.h"

BigNumber dhPrime(DhGroup group) {
    switch (group) {
        case DhGroup::modp768:
            return BigNumber(BN_get_rfc2409_prime_768(nullptr));
        case DhGroup::modp1024:
            return BigNumber(BN_get_rfc2409_prime_1024(nullptr));
        case DhGroup::modp1536:
            return BigNumber(BN_get_rfc3526_prime_1536(nullptr));
        case DhGroup::modp2048:
            return BigNumber(BN_get_rfc3526_prime_2048(nullptr));
        case DhGroup::modp3072:
            return BigNumber(BN_get_rfc3526_prime_3072(nullptr));
    }
    // Reached by a value outside the enum, such as 3 cast from a number; dhPower() then fails too.
    return nullptr;
}

BigNumber dhGenerator() {
    BigNumber generator(BN_new());
    if (!generator || BN_set_word(generator.get(), 2) != 1)
        return nullptr;
    return generator;
}

BigNumber dhPower(DhGroup group, const BIGNUM& base, const BIGNUM& secretExponent) {
    const std::unique_ptr<BN_CTX, decltype(&BN_CTX_free)> context(BN_CTX_new(), BN_CTX_free);
    const BigNumber prime = dhPrime(group);
    BigNumber power(BN_new());
    // The constant-time variant keeps the duration from revealing the secret exponent. It needs an
    // odd modulus, which each of these primes is.
    if (!context || !prime || !power ||
        BN_mod_exp_mont_consttime(power.get(), &base, &secretExponent, prime.get(), context.get(), nullptr) != 1)
        return nullptr;
    return power;
}
