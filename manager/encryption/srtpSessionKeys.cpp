#include "manager/encryption/srtpSessionKeys.h"

#include <algorithm>

#include "manager/encryption/aesCounterMode.h"

namespace {
struct Label {
    uint8_t value;
    size_t position;  // the byte of the derivation block that it is XORed into
};

// RFC 3711 puts every label into byte 7. The call servers and phones in service put the two labels of the SRTCP cipher
// into byte 9, so a phone that followed the RFC could not exchange encrypted SRTCP with them.
Label labelOf(SrtpProtocol protocol, SrtpSessionKey use) {
    const bool control = protocol == SrtpProtocol::SRTCP;
    switch (use) {
        case SrtpSessionKey::ENCRYPTION:
            return control ? Label{3, 9} : Label{0, 7};
        case SrtpSessionKey::AUTHENTICATION:
            return control ? Label{4, 7} : Label{1, 7};
        case SrtpSessionKey::SALT:
            break;
    }
    return control ? Label{5, 9} : Label{2, 7};
}
}  // namespace

bool deriveSrtpSessionKey(const u128& masterKey, const SrtpSalt& masterSalt, SrtpProtocol protocol, SrtpSessionKey use,
                          std::span<uint8_t> derived) {
    const Label label = labelOf(protocol, use);
    u128 block{};
    std::copy(masterSalt.begin(), masterSalt.end(), block.begin());
    block[label.position] ^= label.value;

    std::fill(derived.begin(), derived.end(), uint8_t{0});
    AesCounterMode cipher;
    return cipher.setKey(masterKey) && cipher.apply(block, derived, derived.data());
}
