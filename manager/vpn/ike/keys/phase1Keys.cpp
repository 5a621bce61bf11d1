/*
 * Turns the secrets and public values of the key exchange into the keys of phase 1. SKEYID comes
 * first, from the pre-shared key or the Diffie-Hellman secret, and the other keys follow from it
 * in a chain. The cipher key is then cut, expanded or picked from SKEYID_e, and the first IV comes
 * from the public values. exchangeIv() later starts from the IV that phase 1 has left in
 * `keys.iv`.
 */
#include "manager/vpn/ike/keys/phase1Keys.h"

#include <algorithm>
#include <bit>

#include "manager/vpn/ike/keys/payloadCipher.h"
#include "platform/octets/octetWriter.h"

namespace {

constexpr size_t DES_KEY_OCTETS = 8;
constexpr uint64_t WEAK_DES_KEYS[] = {
    0x0101010101010101, 0xFEFEFEFEFEFEFEFE, 0x1F1F1F1F1F1F1F1F, 0xE0E0E0E0E0E0E0E0,
    0x01FE01FE01FE01FE, 0x1FE01FE01FE01FE0, 0x01E001E001E001E0, 0x1FFE1FFE1FFE1FFE,
    0x011F011F011F011F, 0xE0FEE0FEE0FEE0FE, 0xFE01FE01FE01FE01, 0xE01FE01FE01FE01F,
    0xE001E001E001E001, 0xFE1FFE1FFE1FFE1F, 0x1F011F011F011F01, 0xFEE0FEE0FEE0FEE0,
};

// A pre-shared key is itself the key of the prf, over both nonces. For all other methods the
// nonces are the key and the Diffie-Hellman secret is the input.
SecretOctets skeyid(IkeHash hash, IkeAuthentication authentication, const Phase1Secrets& secrets) {
    if (usesPreSharedKey(authentication))
        return prf(hash, secrets.preSharedKey, {secrets.initiatorNonce, secrets.responderNonce});
    const Octets nonces = OctetWriter().append(secrets.initiatorNonce).append(secrets.responderNonce).take();
    return prf(hash, nonces, {secrets.sharedSecret});
}

// Derives the key from SKEYID_e, which is expanded if it is too short (RFC 2409, appendix B).
std::optional<SecretOctets> cipherKey(const Phase1Proposal& agreed, const SecretOctets& skeyidE) {
    if (agreed.cipher == IkeCipher::des)
        return ike_des_pick_key(skeyidE);
    const size_t wanted = keyBytes(agreed);
    if (agreed.cipher == IkeCipher::aes && wanted <= skeyidE.size())
        return SecretOctets(skeyidE.begin(), skeyidE.begin() + wanted);
    SecretOctets key;
    key.reserve(wanted + skeyidE.size());
    const uint8_t zero = 0;
    // Each block is the prf of the one before, and the first is that of a zero octet. AES with 32
    // octets and SHA-1 needs two blocks of 20, cut to 32. An empty block means that the prf has
    // failed, and ends the loop.
    for (SecretOctets block = prf(agreed.hash, skeyidE, {{&zero, 1}}); key.size() < wanted && !block.empty();
         block = prf(agreed.hash, skeyidE, {block}))
        key.insert(key.end(), block.begin(), block.end());
    if (key.size() < wanted)
        return std::nullopt;
    return SecretOctets(key.begin(), key.begin() + wanted);
}

}  // namespace

bool usesPreSharedKey(IkeAuthentication authentication) {
    return authentication == IkeAuthentication::sharedSecret ||
           authentication == IkeAuthentication::sharedSecretAndXauth;
}

// True for every method but these two, so also for hybrid.
bool usesXauth(IkeAuthentication authentication) {
    return authentication != IkeAuthentication::sharedSecret && authentication != IkeAuthentication::rsaSignatures;
}

bool needsPhoneCertificate(IkeAuthentication authentication) {
    return authentication == IkeAuthentication::rsaSignatures ||
           authentication == IkeAuthentication::rsaSignaturesAndXauth;
}

std::optional<Phase1Keys> phase1Keys(const Phase1Proposal& agreed, IkeAuthentication authentication,
                                     const Phase1Secrets& secrets) {
    // Each key includes the previous one and its own number, so SKEYID_d, SKEYID_a and SKEYID_e
    // must be derived in this order.
    const auto child = [&](const SecretOctets& parent, const SecretOctets& previous, uint8_t number) {
        return prf(agreed.hash, parent,
                   {previous, secrets.sharedSecret, secrets.initiatorCookie, secrets.responderCookie, {&number, 1}});
    };
    Phase1Keys keys{.agreed = agreed, .skeyid = skeyid(agreed.hash, authentication, secrets)};
    keys.skeyidD = child(keys.skeyid, {}, 0);
    keys.skeyidA = child(keys.skeyid, keys.skeyidD, 1);
    auto key = cipherKey(agreed, child(keys.skeyid, keys.skeyidA, 2));
    keys.iv = digest(agreed.hash, {secrets.initiatorPublic, secrets.responderPublic});
    if (keys.skeyid.empty() || keys.skeyidA.empty() || !key || keys.iv.empty())
        return std::nullopt;
    keys.cipherKey = std::move(*key);
    // Must follow the check for an empty IV, because resize() would fill that with zeros. With
    // SHA-1, 20 octets are cut to 8, or to 16 for AES.
    keys.iv.resize(blockSize(agreed.cipher));
    return keys;
}

// The message ID gives each exchange its own IV. `keys.iv` stays as it is, so exchanges can
// overlap without disturbing each other.
Octets exchangeIv(const Phase1Keys& keys, uint32_t messageId) {
    Octets iv = digest(keys.agreed.hash, {keys.iv, OctetWriter().u32(messageId).take()});
    iv.resize(blockSize(keys.agreed.cipher));
    return iv;
}

std::optional<SecretOctets> ike_des_pick_key(OctetView material) {
    // Moves on by one octet after each weak key: 16 octets allow the starts 0 to 7. Eight octets
    // or fewer yield no key.
    for (size_t start = 0; start + DES_KEY_OCTETS < material.size(); start++) {
        SecretOctets key(material.begin() + start, material.begin() + start + DES_KEY_OCTETS);
        // Flips the lowest bit if the number of ones is even, so 0x03 becomes 0x02. This must
        // precede the search, because the listed keys have odd parity.
        for (uint8_t& octet : key)
            octet ^= std::popcount(octet) % 2 == 0;
        if (std::ranges::find(WEAK_DES_KEYS, OctetReader(key).u64()) == std::end(WEAK_DES_KEYS))
            return key;
    }
    return std::nullopt;
}
