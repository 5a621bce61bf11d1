// Arithmetic in the Diffie-Hellman group that the call servers use: the 1024-bit one of RFC 2409, with the generator 2.
#pragma once

#include <openssl/bn.h>

#include <cstddef>
#include <memory>

struct FreeBigNumber {
    void operator()(BIGNUM* number) const { BN_clear_free(number); }
};
using BigNumber = std::unique_ptr<BIGNUM, FreeBigNumber>;

constexpr size_t DH_GROUP_BYTES = 128;

// Each is null when OpenSSL fails.
BigNumber dhPrime();
BigNumber dhGenerator();
BigNumber dhPower(const BIGNUM& base, const BIGNUM& secretExponent);
