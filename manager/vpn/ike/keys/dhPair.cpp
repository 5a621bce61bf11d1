/*
 * Creates the phone's secret exponent and public value, and later combines the secret with the
 * peer's value into the shared secret. A failed step ends in std::nullopt, so a pair only exists
 * with a supported group and a usable public value. Both results pass through octetsOf(), which
 * gives them the length of the prime.
 */
#include "manager/vpn/ike/keys/dhPair.h"

namespace {

// Secure enough for the largest group, and much faster than an exponent as long as the prime.
constexpr int EXPONENT_BITS = 320;

// Returns std::nullopt if the phone does not support this group.
std::optional<DhGroup> dhGroupOf(unsigned number) {
    const auto group = static_cast<DhGroup>(number);
    return dhGroupBytes(group) > 0 ? std::optional(group) : std::nullopt;
}

// Pads in front: if the prime has 128 octets and the number only 127, the result starts with a
// zero. Both ends hash these octets, so without it the keys would differ.
std::optional<SecretOctets> octetsOf(const BigNumber& number, DhGroup group) {
    SecretOctets octets(dhGroupBytes(group));
    if (!number || BN_bn2binpad(number.get(), octets.data(), static_cast<int>(octets.size())) < 0)
        return std::nullopt;
    return octets;
}

// With p = 23, accepts 2 to 21. Powers of 0, 1 and p - 1 can only be 0, 1 or p - 1, which would
// make the shared secret predictable.
bool isPublicValue(const BIGNUM& value, DhGroup group) {
    const BigNumber highest = dhPrime(group);
    return highest && BN_sub_word(highest.get(), 1) == 1 && BN_cmp(&value, BN_value_one()) > 0 &&
           BN_cmp(&value, highest.get()) < 0;
}

}  // namespace

std::optional<DhPair> DhPair::create(unsigned number) {
    const auto group = dhGroupOf(number);
    BigNumber secret(BN_secure_new());
    const BigNumber generator = dhGenerator();
    if (!group || !secret || !generator ||
        BN_priv_rand(secret.get(), EXPONENT_BITS, BN_RAND_TOP_ONE, BN_RAND_BOTTOM_ANY) != 1)
        return std::nullopt;
    auto publicValue = octetsOf(dhPower(*group, *generator, *secret), *group);
    if (!publicValue)
        return std::nullopt;
    return DhPair(*group, std::move(secret), std::move(*publicValue));
}

std::optional<SecretOctets> DhPair::sharedSecret(OctetView otherPublicValue) const {
    if (otherPublicValue.size() > dhGroupBytes(m_group))
        return std::nullopt;
    const BigNumber other(BN_bin2bn(otherPublicValue.data(), static_cast<int>(otherPublicValue.size()), nullptr));
    if (!other || !isPublicValue(*other, m_group))
        return std::nullopt;
    return octetsOf(dhPower(m_group, *other, *m_secret), m_group);
}
