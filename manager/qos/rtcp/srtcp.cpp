#include "manager/qos/rtcp/srtcp.h"

#include "manager/encryption/aes128CtrAlgorithm.h"
#include "manager/encryption/cryptoContexts.h"
#include "manager/encryption/srtpHmacSha1Algorithm.h"
#include "platform/octets/octetWriter.h"

namespace {

using Packet = std::vector<uint8_t>;

constexpr size_t CLEAR_HEADER = 8, INDEX_OCTETS = 4;
constexpr uint32_t IS_ENCRYPTED = 0x80000000;

uint32_t ssrcOf(OctetView packet) {
    return OctetReader(packet.subspan(4)).u32();
}

size_t tagLengthOf(const CryptoContextParameters& stream) {
    return stream.authentication == SrtpAuthentication::HMAC_SHA1 ? stream.tagLength : 0;
}

// Encrypts or decrypts. The keys are derived for each packet, since there is only one every few seconds.
bool applyCipher(const CryptoContextParameters& stream, Packet& packet, uint32_t index) {
    AES128CTRAlgorithm cipher;
    const auto secret = std::span(packet).subspan(CLEAR_HEADER);
    return cipher.setKey(stream.masterKey, stream.masterSalt, SrtpProtocol::SRTCP) == 0 &&
           cipher.Encrypt(secret.data(), {ssrcOf(packet), index, secret}) == 0;
}

bool prepare(SRTPHMACSHA1Algorithm& authenticator, const CryptoContextParameters& stream) {
    return authenticator.setKey(stream.masterKey, stream.masterSalt, SrtpProtocol::SRTCP, stream.tagLength) == 0;
}

bool addTag(const CryptoContextParameters& stream, Packet& packet, uint32_t index) {
    const size_t length = packet.size();
    packet.resize(length + tagLengthOf(stream));
    SRTPHMACSHA1Algorithm authenticator;
    return tagLengthOf(stream) == 0 ||
           (prepare(authenticator, stream) &&
            authenticator.tag(packet.data(), {ssrcOf(packet), index, std::span(packet).first(length)}) == 0);
}

bool isAuthentic(const CryptoContextParameters& stream, OctetView packet, uint32_t index) {
    SRTPHMACSHA1Algorithm authenticator;
    return tagLengthOf(stream) == 0 ||
           (prepare(authenticator, stream) && authenticator.AuthVerify({ssrcOf(packet), index, packet}) == 0);
}

}  // namespace

std::optional<Packet> protectRtcp(const FarEnd& farEnd, OctetView plain) {
    Packet packet(plain.begin(), plain.end());
    const CryptoContextLock lock;
    CryptoContext* context = crypto_context_find_by_ip6_port(lock, farEnd.address, farEnd.rtcpPort);
    if (!context)
        return packet;
    const uint32_t index = context->packetsSecured++ & ~IS_ENCRYPTED;
    const bool encrypts = context->stream.encryption != SrtpEncryption::NONE;
    if (encrypts && !applyCipher(context->stream, packet, index))
        return std::nullopt;
    packet = OctetWriter().append(packet).u32(index | (encrypts ? IS_ENCRYPTED : 0)).take();
    return addTag(context->stream, packet, index) ? std::optional(packet) : std::nullopt;
}

std::optional<Packet> unprotectRtcp(const FarEnd& farEnd, OctetView packet) {
    const CryptoContextLock lock;
    CryptoContext* context = crypto_context_find_by_src_ip6(lock, farEnd.address, farEnd.rtcpPort);
    if (!context)
        return Packet(packet.begin(), packet.end());
    const size_t trailer = INDEX_OCTETS + tagLengthOf(context->stream);
    if (packet.size() < CLEAR_HEADER + trailer)
        return std::nullopt;
    const uint32_t word = OctetReader(packet.last(trailer)).u32(), index = word & ~IS_ENCRYPTED;
    if (!isAuthentic(context->stream, packet, index)) {
        context->verifyFailures++;
        return std::nullopt;
    }
    if (std::exchange(context->stream.ssrc, ssrcOf(packet)) != ssrcOf(packet))
        context->replayWindow.restart();
    Packet plain(packet.begin(), packet.end() - trailer);
    if (context->CheckReplayWindow(index, true) != ReplayResult::ACCEPT ||
        (word & IS_ENCRYPTED && !applyCipher(context->stream, plain, index)))
        return std::nullopt;
    context->packetsSecured++;
    return plain;
}

void releaseCryptoContexts(const FarEnd& farEnd) {
    const CryptoContextLock lock;
    for (const auto find : {crypto_context_find_by_ip6_port, crypto_context_find_by_src_ip6})
        if (const CryptoContext* context = find(lock, farEnd.address, farEnd.rtcpPort)) {
            crypto_context_delete_by_id(lock, context->partnerId);
            crypto_context_delete(lock, context);
        }
}
