/*
 * Keeps what a phone proposes in its Setup message and later answers with a pair of encoded
 * channels. The constructor reduces the proposals to an RTP address and one protection structure
 * per kind of encryption. channelsFor() then combines these with a path: dataTypeOf() picks the
 * codec and the phone's own protection structure, and keyFor() adds the media key, wrapped as
 * KeyWrapping says. Without a path, both channels carry null data, which stops the stream.
 */
#include "tools/callserver/logicalChannels.h"

#include "manager/ras/h235/cryptoAgent.h"
#include "platform/h323/asn1/pdu.h"
#include "platform/h323/identifiers.h"
#include "platform/h323/messages/srtp.h"

using namespace h245;

namespace {

constexpr uint16_t FORWARD_CHANNEL = 1, REVERSE_CHANNEL = 2;
constexpr uint8_t AUDIO_SESSION = 1, DYNAMIC_PAYLOAD_TYPE = 108;

template <class Message>
Octets encoded(const Message& message) {
    Octets octets;
    if (asn1_encode_pdu(message, octets) != stackSuccess)
        report("A channel cannot be encoded");
    return octets;
}

// The packet length is converted to the unit of each codec. For 20 ms, the generic capability
// (G.726) gets 20 * 8 = 160 samples, the codecs from g729 onwards get 20 / 10 = 2 frames, and the
// others get the 20 itself. The comparison with g729 relies on the order of the enumerators, and
// the division drops a remainder: 25 ms also gives 2 frames.
AudioCapability capabilityOf(const Codec& codec) {
    constexpr uint32_t G729_FRAME_MILLISECONDS = 10, SAMPLES_PER_MILLISECOND = 8;
    constexpr uint32_t G726_BIT_RATE = 320;  // in units of 100 bit/s
    if (codec.capability == AudioCapability::genericAudioCapability) {
        const NumberAlternative samples{ParameterValue::unsignedMin, codec.milliseconds * SAMPLES_PER_MILLISECOND};
        return GenericCapability{.capabilityIdentifier = identifiers::g726,
                                 .maxBitRate = G726_BIT_RATE,
                                 .collapsing = {{GenericParameter{uint8_t{1}, samples}}}};
    }
    const bool countsFrames = codec.capability >= AudioCapability::g729;
    return NumberAlternative{codec.capability, codec.milliseconds / (countsFrames ? G729_FRAME_MILLISECONDS : 1)};
}

// Without a password the result is the key as it came in, so callers need not distinguish the
// cases.
Octets encryptedWithPassword(const Octets& key, const KeyWrapping& wrapping, DesKeyMode mode) {
    Octets wrapped = key;
    if (wrapping.password)
        CCryptoAgent::_encrypt(key, *wrapping.password, mode, wrapped);
    return wrapped;
}

// The first 16 octets are the master key and the rest is the salt, so the input must have at least
// KEY_OCTETS octets. Both are encoded as one SrtpKeys structure first, and that encoding is what
// gets encrypted, not the bare key.
h235::H235Key srtpKey(const Octets& keyAndSalt, const KeyWrapping& wrapping) {
    const auto salt = keyAndSalt.begin() + MediaPath::KEY_OCTETS;
    Octets keys = encoded(srtp::SrtpKeys{{{keyAndSalt.begin(), salt}, {salt, keyAndSalt.end()}}});
    h235::V3KeySyncMaterial material;
    if (wrapping.session)
        material.paramS.iv = wrapping.session->encrypt(keys);
    if (wrapping.password)
        material.algorithmOID = identifiers::mediaKeyEncrypted;
    material.genericKeyMaterial = encryptedWithPassword(keys, wrapping, DesKeyMode::NEW);
    return material;
}

// Takes just the first 16 octets; the salt is not sent. A session takes precedence over a password
// and leads to a different structure: V3KeySyncMaterial with an IV, instead of an encoded
// KeySyncMaterial inside Encrypted.
h235::H235Key aesKey(const Octets& keyAndSalt, const KeyWrapping& wrapping) {
    Octets key(keyAndSalt.begin(), keyAndSalt.begin() + MediaPath::KEY_OCTETS);
    if (wrapping.session) {
        // This has its own statement so that the session has finished with the key before the key
        // is copied into encryptedSessionKey below.
        const Octets iv = wrapping.session->encrypt(key);
        return h235::V3KeySyncMaterial{
            .algorithmOID = identifiers::aes128CounterMode, .paramS = {.iv = iv}, .encryptedSessionKey = key};
    }
    const Octets material = encoded(h235::KeySyncMaterial{u"desk", asn1::BitString(key)});
    return h235::Encrypted{.algorithmOID = identifiers::desEcb,
                           .encryptedData = encryptedWithPassword(material, wrapping, DesKeyMode::OLD)};
}

// A plain path has no encryptionSync at all. Otherwise the H.235 key is encoded on its own and
// carried as octets inside the channel.
std::optional<EncryptionSync> keyFor(MediaProtection protection, const Octets& key, const KeyWrapping& wrapping) {
    if (protection == MediaProtection::Plain)
        return std::nullopt;
    return EncryptionSync{DYNAMIC_PAYLOAD_TYPE, encoded(protection == MediaProtection::Srtp ? srtpKey(key, wrapping)
                                                                                            : aesKey(key, wrapping))};
}

}  // namespace

PhoneOffers::PhoneOffers(const h225::FastStart& offers) {
    for (const Octets& octets : offers) {
        OpenLogicalChannel offer;
        // A proposal that cannot be decoded, or that has no reverse parameters, is skipped without
        // affecting the others.
        if (asn1_decode_pdu(octets, offer) != stackSuccess || !offer.reverseLogicalChannelParameters)
            continue;
        const auto& [dataType, multiplex] = *offer.reverseLogicalChannelParameters;
        const auto* parameters = multiplex ? std::get_if<H2250LogicalChannelParameters>(&*multiplex) : nullptr;
        // If several proposals have a media channel, the address of the last one remains.
        if (parameters && parameters->mediaChannel)
            m_rtpAddress = socketAddress(*parameters->mediaChannel);
        if (const auto* media = std::get_if<H235Media>(&dataType)) {
            const auto& protection = media->encryptionAuthenticationAndIntegrity;
            // The presence of an encryption capability distinguishes AES from SRTP. emplace()
            // keeps the first structure of each kind, so a later proposal does not replace it.
            m_protections.emplace(protection.encryptionCapability ? MediaProtection::Aes : MediaProtection::Srtp,
                                  protection);
        }
    }
}

// The phone gets back the very structure it proposed for this protection. The constructor never
// stores an entry for Plain, so a plain path always ends in the bare codec capability.
DataType PhoneOffers::dataTypeOf(const MediaPath& path) const {
    const auto offered = m_protections.find(path.protection);
    if (offered == m_protections.end())
        return capabilityOf(path.codec);
    return H235Media{offered->second, capabilityOf(path.codec)};
}

// The reverse channel starts the stream. Its address is that of the far end.
h225::FastStart PhoneOffers::channelsFor(const std::optional<MediaPath>& path, const KeyWrapping& wrapping) const {
    const ForwardLogicalChannelParameters nothing{DataType::nullData, ForwardMultiplexParameters::none};
    OpenLogicalChannel forward{FORWARD_CHANNEL, nothing};
    OpenLogicalChannel reverse{REVERSE_CHANNEL, nothing, {{DataType::nullData}}};
    if (!path)
        return {encoded(forward), encoded(reverse)};

    // The control channel (RTCP) is one port above the media: RTP at 5004 gives 5005.
    H2250LogicalChannelParameters parameters{
        .sessionID = AUDIO_SESSION, .mediaControlChannel = h245Address(path->farEnd.withPort(path->farEnd.port() + 1))};
    if (path->codec.capability == AudioCapability::genericAudioCapability)
        parameters.dynamicRTPPayloadType = DYNAMIC_PAYLOAD_TYPE;
    // The forward channel copies the parameters before mediaChannel is set below, so it carries
    // just the control address. Moving this line down would add the media address to it too.
    forward.forwardLogicalChannelParameters = {dataTypeOf(*path), parameters};
    forward.encryptionSync = keyFor(path->protection, path->sendKey, wrapping);
    parameters.mediaChannel = h245Address(path->farEnd);
    parameters.mediaGuaranteedDelivery = parameters.mediaControlGuaranteedDelivery = false;
    reverse.reverseLogicalChannelParameters = {dataTypeOf(*path), parameters};
    reverse.encryptionSync = keyFor(path->protection, path->receiveKey, wrapping);
    return {encoded(forward), encoded(reverse)};
}
