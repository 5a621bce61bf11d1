/*
 * Protects and unprotects RTP packets in place, working out for each the index that the cipher and
 * the authenticator need. The constructor chooses the mode once: with a context id, the keys and
 * the stream's state come from a CryptoContext, looked up again under its lock for each packet;
 * without one, the index is tracked in m_position. Keys that cannot be set make each later packet
 * fail. A received SRTP packet is first authenticated, then recorded in the state, then stripped
 * of its tag and decrypted.
 */
#include "manager/audio/audio/session/packetProtection.h"

#include <utility>

#include "core/log/eventLog.h"
#include "core/log/rateLimitedLog.h"
#include "manager/audio/audio/mediaMessages.h"
#include "manager/encryption/aes128CtrAlgorithm.h"
#include "manager/encryption/cryptoContexts.h"
#include "manager/encryption/srtpHmacSha1Algorithm.h"

namespace {

constexpr int64_t ROLL_OVER = 1 << 16;

// Rollover count 2 and sequence number 5 give 2 * 65536 + 5 = 131077.
int64_t lastIndexOf(const CryptoContext& context) {
    return context.rollOverCounter * ROLL_OVER + context.sequenceNumber;
}

// Until a packet has been secured, the SSRC in the context does not count, whatever it holds.
bool isCurrentSsrc(const CryptoContext& context, uint32_t ssrc) {
    return context.packetsSecured > 0 && context.stream.ssrc == ssrc;
}

}  // namespace

PacketProtection::PacketProtection(const MediaCryptoParams& crypto, std::optional<PacketPosition> resumeAfter)
    : m_contextId(crypto.srtpCryptoCtxId), m_encryptedPayloadType(crypto.payloadType), m_position(resumeAfter) {
    if (m_contextId != 0) {
        const CryptoContextLock lock;
        if (const CryptoContext* context = crypto_context_find_by_id(lock, m_contextId))
            useKeysOf(*context);
        m_hasValidKeys = m_hasValidKeys && crypto.keyLength == SRTP_KEY_LENGTH;
    } else if (crypto.encryptAlgorithmId > SUITE_LAST || crypto.encryptAlgorithmId == SUITE_NONE + 1) {
        logWarning("Error: Unknown encryption algorithm - using Null encryption");
    } else if (crypto.encryptAlgorithmId != SUITE_NONE) {
        // The stated length is capped at the size of the key array, because first() must not reach
        // beyond it.
        useCipher(OctetView(crypto.key).first(std::min<size_t>(crypto.keyLength, crypto.key.size())), {});
    }
}

void PacketProtection::useCipher(OctetView key, OctetView salt) {
    m_cipher = std::make_unique<AES128CTRAlgorithm>();
    m_hasValidKeys = m_cipher->setKey(key, salt, SrtpProtocol::SRTP) == 0;
}

void PacketProtection::useKeysOf(const CryptoContext& context) {
    const CryptoContextParameters& stream = context.stream;
    if (stream.encryption == SrtpEncryption::AES128CTR)
        useCipher(stream.masterKey, stream.masterSalt);
    if (stream.tagLength == 0)
        return;
    m_authenticater = std::make_unique<SRTPHMACSHA1Algorithm>();
    // This may only clear m_hasValidKeys. useCipher() may just have set it to false, and assigning
    // true here would hide that.
    if (m_authenticater->setKey(stream.masterKey, stream.masterSalt, SrtpProtocol::SRTP, stream.tagLength) != 0)
        m_hasValidKeys = false;
}

bool PacketProtection::protect(AudioPacketSlot& packet, const RtpHeader& header) {
    if (!m_hasValidKeys)
        return fail("its key is unusable");
    if (m_contextId == 0)
        return applyCipher(packet, header, updateIndex(header));
    const CryptoContextLock lock;
    CryptoContext* context = crypto_context_find_by_id(lock, m_contextId);
    return context ? protectSrtp(packet, header, *context) : fail("its crypto context is gone");
}

bool PacketProtection::unprotect(AudioPacketSlot& packet, const RtpHeader& header) {
    if (!m_hasValidKeys)
        return fail("its key is unusable");
    if (m_contextId == 0) {
        // The index advances for packets of other types too, so that a rollover among them is not
        // missed.
        const uint64_t index = updateIndex(header);
        return header.payloadType != m_encryptedPayloadType || applyCipher(packet, header, index);
    }
    const CryptoContextLock lock;
    CryptoContext* context = crypto_context_find_by_id(lock, m_contextId);
    return context ? unprotectSrtp(packet, header, *context) : fail("its crypto context is gone");
}

// Renumbers the packets: no index may be used twice with the same key, whatever sequence numbers the DSP uses.
bool PacketProtection::protectSrtp(AudioPacketSlot& packet, const RtpHeader& header, CryptoContext& context) {
    // Only the first packet keeps the DSP's number. After index 65535 comes 65536, sent as
    // sequence number 0 with rollover count 1.
    const uint64_t index = context.packetsSecured > 0 ? lastIndexOf(context) + 1 : header.sequence;
    packet.setSequence(index % ROLL_OVER);
    if (!applyCipher(packet, header, index))
        return false;
    // The tag covers the new sequence number and the encrypted payload, so it is computed after
    // both.
    if (m_authenticater && m_authenticater->tag(packet.octets.data(), {header.ssrc, index, packet.view()}) != 0)
        return fail("its authenticator fails");
    packet.length += context.stream.tagLength;
    // The context advances only when the packet is complete, so a dropped packet uses up no index.
    context.rollOverCounter = index / ROLL_OVER;
    context.sequenceNumber = index % ROLL_OVER;
    context.stream.ssrc = header.ssrc;
    ++context.packetsSecured;
    return true;
}

bool PacketProtection::unprotectSrtp(AudioPacketSlot& packet, const RtpHeader& header, CryptoContext& context) {
    // At least one payload octet must remain: with a 12-octet header and a 10-octet tag, 22 octets
    // are dropped and 23 go on.
    if (packet.length <= header.length + context.stream.tagLength)
        return false;
    const std::optional<uint64_t> index = authenticate(packet, header, context);
    if (!index)
        return false;
    // Only a packet that authenticate() accepted gets here, so a rejected one cannot restart the
    // window or change the SSRC.
    if (!isCurrentSsrc(context, header.ssrc)) {
        context.stream.ssrc = header.ssrc;
        context.replayWindow.restart();
        context.rollOverCounter = context.sequenceNumber = 0;
    }
    context.CheckReplayWindow(*index, true);
    advanceTo({header.ssrc, static_cast<int64_t>(*index)});
    ++context.packetsSecured;
    // The tag must go first, or the cipher would treat it as payload.
    packet.length -= context.stream.tagLength;
    return applyCipher(packet, header, *index);
}

std::optional<uint64_t> PacketProtection::authenticate(const AudioPacketSlot& packet, const RtpHeader& header,
                                                       CryptoContext& context) {
    static RateLimitedLog log;
    const auto isAuthentic = [&](uint64_t index) {
        return !m_authenticater || m_authenticater->AuthVerify({header.ssrc, index, packet.view()}) == 0;
    };
    if (isCurrentSsrc(context, header.ssrc)) {
        // After index 65530, sequence number 3 gives 65539. After index 2, sequence number 65535
        // gives -1, which is rejected.
        const int64_t index = packetIndexNear(lastIndexOf(context), header.sequence);
        if (index < 0 || context.CheckReplayWindow(index, false) != ReplayResult::ACCEPT) {
            log.warn("ReceiveAudio: CheckReplayWindow failed");
            return std::nullopt;
        }
        if (isAuthentic(index))
            return index;
    } else {
        // A stream may start just below the rollover of its sequence numbers, and its first packets may be lost.
        const int64_t first = firstIndexOf(header);
        // If the stream began at 65534 and the first packet to arrive has number 1, index 1 fails
        // the check and 65537 passes.
        for (const uint64_t index : {first, first + ROLL_OVER})
            if (isAuthentic(index))
                return index;
    }
    ++context.verifyFailures;
    log.warn("SRTP packet Failed AuthVerify");
    return std::nullopt;
}

// Returns the index of the first packet with its SSRC. If an earlier session received the same stream, the index
// continues after the last packet of that session.
int64_t PacketProtection::firstIndexOf(const RtpHeader& header) const {
    if (!m_position || m_position->ssrc != header.ssrc)
        return header.sequence;
    const int64_t next = m_position->index + 1;
    // After index 65540, `next` is 65541 and sequence number 10 lies 5 further on, at 65546. The
    // unsigned difference never leads back to an index of the earlier session.
    return next + static_cast<uint16_t>(header.sequence - next);
}

// Returns the index of a packet without SRTP. With SRTP, it is in the crypto context.
uint64_t PacketProtection::updateIndex(const RtpHeader& header) {
    // A position from an earlier session does not count here, so the first packet goes through
    // firstIndexOf(), which only moves forward.
    const bool isSameSsrc = m_hasStarted && m_position->ssrc == header.ssrc;
    const int64_t index = isSameSsrc ? packetIndexNear(m_position->index, header.sequence) : firstIndexOf(header);
    advanceTo({header.ssrc, index});
    return index;
}

void PacketProtection::advanceTo(PacketPosition position) {
    // A late packet does not lower the position; only a new SSRC can.
    if (!m_position || m_position->ssrc != position.ssrc || m_position->index < position.index)
        m_position = position;
    m_hasStarted = true;
}

// Encrypts or decrypts: in counter mode both are the same.
bool PacketProtection::applyCipher(AudioPacketSlot& packet, const RtpHeader& header, uint64_t index) {
    const RTPPacketData payload{header.ssrc, index, packet.view().subspan(header.length)};
    return !m_cipher || m_cipher->Encrypt(packet.octets.data() + header.length, payload) == 0 ||
           fail("its cipher fails");
}

bool PacketProtection::fail(const char* reason) {
    if (!std::exchange(m_failureLogged, true))
        logFailure("The packets of an encrypted stream are dropped: %s", reason);
    return false;
}
