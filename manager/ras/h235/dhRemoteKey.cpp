#include "manager/ras/h235/dhRemoteKey.h"

std::optional<DHRemoteKey> DHRemoteKey::fromHalfKey(std::span<const uint8_t> halfKey) {
    BigNumber value(BN_bin2bn(halfKey.data(), static_cast<int>(halfKey.size()), nullptr));
    const BigNumber primeLessOne = dhPrime(SERVER_GROUP);
    if (!value || !primeLessOne || BN_sub_word(primeLessOne.get(), 1) != 1)
        return std::nullopt;
    // The powers of 0, 1 and the prime minus 1 are predictable.
    if (BN_cmp(value.get(), BN_value_one()) <= 0 || BN_cmp(value.get(), primeLessOne.get()) >= 0)
        return std::nullopt;
    return DHRemoteKey(std::move(value));
}
