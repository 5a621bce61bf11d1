/*
 * Derives the keys of one IPsec SA from SKEYID_d and the secrets of quick mode. saWithKeys() works
 * out how many octets cipher and hash need, has keyMaterial() produce at least that many, and
 * splits them. It must be called once for each protocol and direction, since protocol and SPI are
 * part of the input.
 */
#include "manager/vpn/ike/keys/trafficKeys.h"

#include "manager/vpn/log/vpnLog.h"
#include "platform/octets/octetWriter.h"

namespace {

size_t cipherKeyOctets(const Phase2Proposal& proposal) {
    switch (proposal.cipher.value_or(EspCipher::null)) {
        case EspCipher::des:
            return 8;
        case EspCipher::tripleDes:
            return 24;
        case EspCipher::aes:
            return proposal.keyBytes;
        case EspCipher::null:
            break;
    }
    return 0;
}

size_t hashKeyOctets(IpsecHash hash) {
    return hash == IpsecHash::md5 ? 16 : hash == IpsecHash::sha1 ? 20 : 0;
}

// Each block includes the previous one, and whole blocks are added until there are enough. AES
// with 32 octets and SHA-1 with 20 need 52, so a prf with SHA-1 runs to three blocks, or 60
// octets. Without perfect forward secrecy the empty shared secret adds nothing.
SecretOctets keyMaterial(const Phase1Keys& keys, const QuickModeSecrets& secrets, IpsecProtocol protocol, uint32_t spi,
                         size_t wanted) {
    const Octets sa = OctetWriter().u8(static_cast<uint8_t>(protocol)).u32(spi).take();
    const auto blockAfter = [&](const SecretOctets& previous) {
        return prf(keys.agreed.hash, keys.skeyidD,
                   {previous, secrets.sharedSecret, sa, secrets.initiatorNonce, secrets.responderNonce});
    };
    SecretOctets material;
    material.reserve(wanted + hashOctets(keys.agreed.hash));
    for (SecretOctets block = blockAfter({}); material.size() < wanted && !block.empty(); block = blockAfter(block))
        material.insert(material.end(), block.begin(), block.end());
    return material;
}

}  // namespace

std::optional<IpsecSa> saWithKeys(const Phase1Keys& keys, const QuickModeSecrets& secrets, const AgreedPhase2& agreed,
                                  IpsecProtocol protocol, uint32_t spi) {
    IpsecSa sa{.protocol = protocol, .spi = spi};
    // Compression needs no keys, and its limits stay at 0.
    if (protocol == IpsecProtocol::compression)
        return sa;
    const bool isEsp = protocol == IpsecProtocol::esp;
    if (isEsp)
        sa.cipher = agreed.proposal.cipher;
    // If AH is also agreed, it does the authentication, and ESP gets neither a hash nor a hash
    // key.
    if (!isEsp || !agreed.proposal.ah)
        sa.hash = agreed.proposal.hash;
    sa.lifetime = std::chrono::seconds(agreed.lifetime.seconds);
    sa.kilobytes = agreed.lifetime.kilobytes;

    const size_t cipherOctets = isEsp ? cipherKeyOctets(agreed.proposal) : 0;
    const size_t wanted = cipherOctets + hashKeyOctets(sa.hash);
    const SecretOctets material = keyMaterial(keys, secrets, protocol, spi, wanted);
    if (material.size() < wanted) {
        vpnError("Need %zu byte key,have only %zu", wanted, material.size());
        return std::nullopt;
    }
    // The cipher key comes first: with 16 octets for each key, the hash key is octets 16 to 31.
    // Surplus octets are dropped.
    const auto middle = material.begin() + cipherOctets;
    sa.cipherKey.assign(material.begin(), middle);
    sa.hashKey.assign(middle, material.begin() + wanted);
    if (sa.cipher == EspCipher::des) {
        // Searches the whole material, since the first eight octets may be a weak key. The hash
        // key still starts at octet 8, whichever key is picked.
        auto key = ike_des_pick_key(material);
        if (!key)
            return std::nullopt;
        sa.cipherKey = std::move(*key);
    }
    return sa;
}
