#include "manager/ras/h235/dhGroup.h"

BigNumber dhPrime() {
    return BigNumber(BN_get_rfc2409_prime_1024(nullptr));
}

BigNumber dhGenerator() {
    BigNumber generator(BN_new());
    if (!generator || BN_set_word(generator.get(), 2) != 1)
        return nullptr;
    return generator;
}

BigNumber dhPower(const BIGNUM& base, const BIGNUM& secretExponent) {
    const std::unique_ptr<BN_CTX, decltype(&BN_CTX_free)> context(BN_CTX_new(), BN_CTX_free);
    const BigNumber prime = dhPrime();
    BigNumber power(BN_new());
    if (!context || !prime || !power ||
        BN_mod_exp_mont_consttime(power.get(), &base, &secretExponent, prime.get(), context.get(), nullptr) != 1)
        return nullptr;
    return power;
}
