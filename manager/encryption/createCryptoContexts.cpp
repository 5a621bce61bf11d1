/*
 * Translates the negotiated algorithm number and the session bits into an SRTP and an SRTCP
 * context, and registers them as a pair. CreateCryptoContexts looks up the profile, fills one
 * parameter set for each protocol, and lets replaceContext swap out an older context for the same
 * far end. The results go back to the caller in `media`, which stays untouched if the number has
 * no profile.
 */
#include "manager/encryption/createCryptoContexts.h"

#include <cstdio>
#include <iterator>

#include "manager/encryption/cryptoContexts.h"
#include "platform/console/console.h"

namespace {
struct Profile {
    SrtpEncryption encryption;
    uint32_t srtpTagBytes;
    uint32_t srtcpTagBytes;
};

constexpr uint32_t FIRST_PROFILE = 3;
// The position is the algorithm number minus FIRST_PROFILE, so the order matters. A tag length of
// 0 means that packets carry no tag.
constexpr Profile PROFILES[] = {
    {SrtpEncryption::AES128CTR, 10, 10},  // 3
    {SrtpEncryption::AES128CTR, 4, 10},   // 4
    {SrtpEncryption::AES128CTR, 0, 10},   // 5
    {SrtpEncryption::AES128CTR, 0, 10},   // 6
    {SrtpEncryption::NONE, 10, 10},       // 7
    {SrtpEncryption::NONE, 4, 10},        // 8
    {SrtpEncryption::NONE, 0, 0},         // 9
    {SrtpEncryption::NONE, 0, 0},         // 10
};

const Profile* findProfile(uint32_t number) {
    // Checking the lower bound first keeps the subtraction from wrapping around. Number 4 yields
    // entry 1, and 10 the last entry, 7; 2 and 11 yield nullptr.
    const bool known = number >= FIRST_PROFILE && number < FIRST_PROFILE + std::size(PROFILES);
    return known ? &PROFILES[number - FIRST_PROFILE] : nullptr;
}

uint32_t replaceContext(const CryptoContextLock& lock, CryptoContextParameters parameters, StreamDirection direction,
                        const IPv6Bytes& address, uint16_t port) {
    // Contexts of the other direction have a zero address and port here, so a lookup of zeros would match one of them.
    const bool isSpecified = port != 0 || (address != IPv6Bytes{} && address != ipv4_to_mapped_ipv6(0));
    if (direction == StreamDirection::TRANSMIT) {
        parameters.destinationAddress = address;
        parameters.destinationPort = port;
        // The old context must go before the new one is added, because lookups return the oldest
        // match. If nothing is found, crypto_context_delete gets nullptr and does nothing.
        if (isSpecified)
            crypto_context_delete(lock, crypto_context_find_by_ip6_port(lock, address, port));
    } else {
        parameters.sourceAddress = address;
        parameters.sourcePort = port;
        if (isSpecified)
            crypto_context_delete(lock, crypto_context_find_by_src_ip6(lock, address, port));
    }
    return crypto_context_new(lock, parameters);
}
}  // namespace

void CreateCryptoContexts(MediaCryptoParams& media, StreamDirection direction, const IPv6Bytes& address,
                          uint16_t rtpPort, uint16_t rtcpPort, uint32_t sessionBits) {
    const Profile* profile = findProfile(media.encryptAlgorithmId);
    if (!profile) {
        printLine("CreateCryptoContext:%u, algo non-SRTP, skipping", media.encryptAlgorithmId);
        return;
    }
    CryptoContextParameters srtp;
    srtp.masterKey = media.key;
    srtp.masterSalt = media.salt;
    // Copied while `srtp` holds nothing but the keys, so that the choices made for SRTP below do
    // not carry over to SRTCP.
    CryptoContextParameters srtcp = srtp;

    if (!(sessionBits & SRTP_UNENCRYPTED))
        srtp.encryption = profile->encryption;
    // The bits combine: with `sessionBits` 10 (2 + 8), SRTP is neither encrypted nor
    // authenticated, while SRTCP keeps what its profile gives.
    if (!(sessionBits & SRTP_UNAUTHENTICATED)) {
        srtp.authentication = SrtpAuthentication::HMAC_SHA1;
        srtp.tagLength = profile->srtpTagBytes;
    }
    media.authAlgorithmId = static_cast<uint32_t>(srtp.authentication);
    media.authTagLength = srtp.tagLength;

    srtcp.protocol = SrtpProtocol::SRTCP;
    if (!(sessionBits & SRTCP_UNENCRYPTED))
        srtcp.encryption = profile->encryption;
    // No session bit turns this off; only the profile's tag length of 0 leaves SRTCP without a
    // tag.
    srtcp.authentication = SrtpAuthentication::HMAC_SHA1;
    srtcp.tagLength = profile->srtcpTagBytes;

    // One lock covers both replacements and the pairing, so other tasks cannot see a context
    // without its partner in between. The two ports must differ: lookups ignore the protocol, so
    // with equal ports the second call would delete the context that the first has just added.
    CryptoContextLock lock;
    media.srtpCryptoCtxId = replaceContext(lock, srtp, direction, address, rtpPort);
    const uint32_t srtcpId = replaceContext(lock, srtcp, direction, address, rtcpPort);
    crypto_context_pair(lock, media.srtpCryptoCtxId, srtcpId);
}

void CreateCryptoContexts(MediaCryptoParams& media, StreamDirection direction, uint32_t address, uint16_t rtpPort,
                          uint16_t rtcpPort, uint32_t sessionBits) {
    printLine("\nrtpPort :: %d  rtcpPort :: %d  , sessionBits ::%x", rtpPort, rtcpPort, sessionBits);
    CreateCryptoContexts(media, direction, ipv4_to_mapped_ipv6(address), rtpPort, rtcpPort, sessionBits);
}
