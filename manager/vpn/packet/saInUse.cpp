/*
 * Turns agreed SA parameters into a keyed cipher and HMAC, and hashes packets or checks their
 * hashes. An SA is only handed out once its keys are set.
 */
#include "manager/vpn/packet/saInUse.h"

#include <openssl/crypto.h>

#include <algorithm>
#include <array>

std::unique_ptr<SaInUse> SaInUse::of(const IpsecSa& agreed, PacketCipher::Direction direction) {
    std::unique_ptr<SaInUse> sa(new SaInUse(agreed));
    if (agreed.protocol == IpsecProtocol::esp &&
        (!agreed.cipher || !sa->cipher.setKey(*agreed.cipher, agreed.cipherKey, direction)))
        return nullptr;
    if (sa->hasHash() && !sa->m_hmac.setKey(agreed.hash == IpsecHash::md5 ? "MD5" : "SHA1", agreed.hashKey))
        return nullptr;
    if (agreed.protocol == IpsecProtocol::ah && !sa->hasHash())
        return nullptr;
    return sa;
}

bool SaInUse::hash(std::initializer_list<OctetView> parts, std::span<uint8_t, ICV_OCTETS> icv) {
    std::array<uint8_t, 20> digest;
    // MD5 yields 16 octets and SHA-1 yields 20. Of either, only the first 12 go to the caller.
    const size_t length = agreed.hash == IpsecHash::md5 ? 16 : 20;
    if (!m_hmac.compute(parts, std::span(digest).first(length)))
        return false;
    std::copy_n(digest.begin(), ICV_OCTETS, icv.begin());
    return true;
}

bool SaInUse::hashMatches(std::initializer_list<OctetView> parts, OctetView icv) {
    std::array<uint8_t, ICV_OCTETS> own;
    // The sizes must match first, since CRYPTO_memcmp reads 12 octets from both sides. Its
    // duration does not reveal where they differ.
    return icv.size() == own.size() && hash(parts, own) && CRYPTO_memcmp(own.data(), icv.data(), own.size()) == 0;
}
