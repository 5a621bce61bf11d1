/*
 * Turns one decoded OpenLogicalChannel into a ChosenChannel. Both entry points first recognise a
 * channel without data and then go through readKey(), which takes the cipher from the data type
 * before it reads the key, because processEncryptionSync() depends on the cipher. The receiving
 * direction also looks up the codec and the address to send to; the sending direction also reads a
 * DSCP. The first check that fails ends the work, and nothing is kept between calls, so the caller
 * has to combine the results of the two directions.
 */
#include "manager/ras/media/chosenChannel.h"

#include <algorithm>

#include "core/log/eventLog.h"
#include "core/net/ipMode.h"
#include "manager/ras/media/channelOffers.h"
#include "platform/console/console.h"
#include "platform/h323/asn1/pdu.h"
#include "platform/h323/identifiers.h"
#include "platform/h323/messages/srtp.h"
#include "platform/octets/octetReader.h"

using namespace h245;

namespace {

// A DSCP has six bits, so 63 is its highest value.
constexpr uint8_t DEFAULT_G726_PAYLOAD_TYPE = 108, HIGHEST_DSCP = 63;
// Goes with an empty host text in the result of farEndOf() when there is no address that the phone
// can use.
constexpr uint16_t NO_USABLE_PORT = 0xFFFF;

// The empty braces give a ChosenChannel with its default result, `malformed`, so whatever was read
// before the failure is dropped.
ChosenChannel refuse(const char* reason) {
    printLine("ERROR: processFastStartOLC: %s", reason);
    return {};
}

// Searches the collapsing parameters before the others and skips a list that is absent. The first
// parameter with the identifier decides: if its value has another type than `Value`, the result is
// nullptr and the search does not go on. The pointer refers into `capability`, which must outlive
// it.
template <class Value>
const Value* findParameter(const GenericCapability& capability, uint8_t identifier) {
    for (const auto* list : {&capability.collapsing, &capability.nonCollapsing})
        for (size_t i = 0; *list && i < (*list)->size(); ++i) {
            const GenericParameter& parameter = (**list)[i];
            const auto* standard = std::get_if<uint8_t>(&parameter.parameterIdentifier);
            if (standard && *standard == identifier)
                return std::get_if<Value>(&parameter.parameterValue);
        }
    return nullptr;
}

// An identifier of another kind than an object identifier counts as different.
template <class Identifier>
bool isIdentifier(const Identifier& choice, const ObjectIdentifier& wanted) {
    const auto* identifier = std::get_if<ObjectIdentifier>(&choice);
    return identifier && *identifier == wanted;
}

// --- Protection ---

bool readSrtpSuite(const GenericCapability& capability, MediaKey& key) {
    // Only the first suite of the list counts. An absent parameter, an encoding that cannot be
    // decoded and an empty list are all refused.
    const auto* encoded = findParameter<OctetString>(capability, SRTP_CAPABILITY_PARAMETER);
    srtp::SrtpCryptoCapability suites;
    if (!encoded || asn1_decode_pdu(*encoded, suites) != stackSuccess || suites.empty())
        return false;
    // Session parameters are optional, and a flag that is absent counts as false.
    const auto session = suites.front().sessionParams.value_or(srtp::SrtpSessionParameters{});
    const bool unauthenticated = session.unauthenticatedSrtp.value_or(false);
    for (const auto& [isSet, bit] : {std::pair{session.unencryptedSrtp.value_or(false), SRTP_UNENCRYPTED},
                                     std::pair{session.unencryptedSrtcp.value_or(false), SRTCP_UNENCRYPTED},
                                     std::pair{unauthenticated, SRTP_UNAUTHENTICATED}})
        if (isSet)
            key.sessionBits |= bit;

    // An unknown suite leaves this identifier untouched, so the final check needs a key that
    // starts with SUITE_NONE. For example, srtpAes128Hmac32 with unauthenticatedSrtp set gives
    // SUITE_SRTP_32_UNAUTHENTICATED here and SRTP_UNAUTHENTICATED in the session bits.
    uint32_t& suite = key.crypto.encryptAlgorithmId;
    if (suites.front().cryptoSuite == identifiers::srtpAes128Hmac80)
        suite = unauthenticated ? SUITE_SRTP_80_UNAUTHENTICATED : SUITE_SRTP_80;
    else if (suites.front().cryptoSuite == identifiers::srtpAes128Hmac32)
        suite = unauthenticated ? SUITE_SRTP_32_UNAUTHENTICATED : SUITE_SRTP_32;
    return suite != SUITE_NONE;
}

bool processEncryptionCapability(const EncryptionAuthenticationAndIntegrity& protection, MediaKey& key) {
    // If this list is present, it decides alone, and the generic capability is not consulted. It
    // must name exactly one algorithm.
    if (const auto& algorithms = protection.encryptionCapability) {
        // The cipher is set before the check, so the key must be discarded if this returns false,
        // as readKey() does.
        key.crypto.encryptAlgorithmId = SUITE_AES;
        return algorithms->size() == 1 && isIdentifier(algorithms->front(), identifiers::aes128CounterMode);
    }
    return protection.genericH235SecurityCapability && readSrtpSuite(*protection.genericH235SecurityCapability, key);
}

// --- Codec ---

const AudioCapability* audioOf(const DataType& type) {
    // Encrypted audio is wrapped in H235Media, while unencrypted audio is the data type itself.
    // Other types give nullptr.
    const auto* media = std::get_if<H235Media>(&type);
    return media ? std::get_if<AudioCapability>(&media->mediaType) : std::get_if<AudioCapability>(&type);
}

const GenericCapability* asG726(const AudioCapability& audio) {
    const auto* generic = std::get_if<GenericCapability>(&audio);
    return generic && isIdentifier(generic->capabilityIdentifier, identifiers::g726) ? generic : nullptr;
}

std::optional<int> rowOf(const AudioCapability& audio) {
    const GenericCapability* g726 = asG726(audio);
    const auto* size =
        g726 ? findParameter<NumberAlternative>(*g726, G726_SAMPLES_PARAMETER) : std::get_if<NumberAlternative>(&audio);
    const auto table = audioGetCapabilityTable();
    const auto row = std::ranges::find_if(table, [&](const AudioCapabilityRow& known) {
        // `size` is tested first because it is nullptr for capabilities that carry no such number.
        return size && known.value == size->value && static_cast<uint16_t>(known.type) == asn1::alternativeOf(audio);
    });
    return row == table.end() ? std::nullopt : std::optional<int>(row - table.begin());
}

// --- Addresses ---

RtpDestination farEndOf(const TransportAddress& transport) {
    // std::get_if accepts a null pointer and returns nullptr for it, so an address that is not
    // unicast falls through to the last return.
    const auto* unicast = std::get_if<UnicastAddress>(&transport);
    const auto* ipv4 = std::get_if<IpAddress>(unicast);
    const auto* ipv6 = std::get_if<Ip6Address>(unicast);
    if (ipv4 && stackConfiguredTo != IP_MODE_IPV6) {
        const uint32_t address = OctetReader(ipv4->network).u32();
        // In dual mode, an IPv4 address is written as an IPv4-mapped IPv6 address, so the
        // destination has IPv6 form in both cases.
        const bool mapped = stackConfiguredTo == IP_MODE_DUAL;
        return {mapped ? ipv6Text(ipv4_to_mapped_ipv6(address)) : ipv4Text(address), ipv4->tsapIdentifier};
    }
    if (ipv6 && stackConfiguredTo != IP_MODE_IPV4)
        return {ipv6Text(ipv6->network), ipv6->tsapIdentifier};
    return {"", NO_USABLE_PORT};
}

std::optional<uint8_t> dscpOf(const H2250LogicalChannelParameters& parameters) {
    if (!parameters.nonStandard || parameters.nonStandard->empty())
        return std::nullopt;
    // Only the first octet of the first non-standard parameter is read. For example, 46 is
    // returned, while 64 exceeds six bits and gives std::nullopt.
    const OctetString& data = parameters.nonStandard->front().data;
    return !data.empty() && data.front() <= HIGHEST_DSCP ? std::optional(data.front()) : std::nullopt;
}

// Reads what channels of both directions have in common: the cipher, its key and the payload type.
ChosenChannel readKey(const OpenLogicalChannel& channel, const DataType& type,
                      const H2250LogicalChannelParameters* parameters, const KeyUnwrapping& unwrapping) {
    ChosenChannel chosen{.result = FastStartResult::accepted};
    const AudioCapability* audio = audioOf(type);
    if (!audio)
        return refuse("unexpected OLC dataType");
    if (!parameters)
        return refuse("multiplexParameters choice is not h2250LCP.");
    // Audio without this wrapper skips the block and keeps the cipher that a new MediaKey has.
    if (const auto* media = std::get_if<H235Media>(&type)) {
        if (!processEncryptionCapability(media->encryptionAuthenticationAndIntegrity, chosen.key))
            return refuse("unknown/missing algorithm.");
        if (!channel.encryptionSync)
            return refuse("EncryptionSync missing");
        if (!processEncryptionSync(*channel.encryptionSync, unwrapping, chosen.key.crypto))
            return refuse("EncryptionSync invalid");
    }
    // An encrypted receiving channel keeps the payload type that processEncryptionSync() took from
    // the synchFlag. In the other cases, G.726 uses the dynamic type of the channel, or 108 if
    // there is none. For example, a synchFlag of 101 remains 101 for receiving, but is replaced by
    // 108 in a sending channel without a dynamic type.
    const bool keyHasPayloadType =
        chosen.key.crypto.encryptAlgorithmId != SUITE_NONE && channel.reverseLogicalChannelParameters;
    if (asG726(*audio) && !keyHasPayloadType)
        chosen.key.crypto.payloadType = parameters->dynamicRTPPayloadType.value_or(DEFAULT_G726_PAYLOAD_TYPE);
    return chosen;
}

}  // namespace

ChosenChannel readSendingChannel(const OpenLogicalChannel& channel, const KeyUnwrapping& unwrapping) {
    const auto& [type, multiplex] = channel.forwardLogicalChannelParameters;
    // Comes before the other checks, since a closed channel needs neither a key nor parameters.
    if (type == DataType::nullData)
        return {.result = FastStartResult::closed};
    const auto* parameters = std::get_if<H2250LogicalChannelParameters>(&multiplex);
    ChosenChannel chosen = readKey(channel, type, parameters, unwrapping);
    // `parameters` can be dereferenced here because readKey() refuses nullptr.
    if (chosen.result == FastStartResult::accepted)
        chosen.dscp = dscpOf(*parameters);
    return chosen;
}

ChosenChannel readReceivingChannel(const OpenLogicalChannel& channel, const KeyUnwrapping& unwrapping) {
    // The reverse parameters must be present, which the caller has to check before the call.
    const auto& [type, multiplex] = *channel.reverseLogicalChannelParameters;
    if (type == DataType::nullData)
        return {.result = FastStartResult::closed};
    const AudioCapability* audio = audioOf(type);
    const std::optional<int> row = audio ? rowOf(*audio) : std::nullopt;
    // Comes before readKey(), so that an unsupported codec is reported as such even if the key is
    // refused too. A type that is not audio passes on to readKey(), which refuses it.
    if (audio && !row) {
        logWarning("processFastStartOLC: no codec found, codec(h245) %d", asn1::alternativeOf(*audio));
        return {.result = FastStartResult::unsupportedCodec};
    }
    const auto* parameters = multiplex ? std::get_if<H2250LogicalChannelParameters>(&*multiplex) : nullptr;
    ChosenChannel chosen = readKey(channel, type, parameters, unwrapping);
    if (chosen.result != FastStartResult::accepted)
        return chosen;
    if (!parameters->mediaChannel)
        return refuse("No mediaChannel for audio out.");
    if (!parameters->mediaControlChannel)
        return refuse("No mediaControlChannel for audio out");
    chosen.farEnd = farEndOf(*parameters->mediaChannel);
    // `row` has a value here: audio without a row has returned above, and readKey() does not
    // accept a type without audio.
    chosen.codec = {*row, parameters->silenceSuppression.value_or(false)};
    return chosen;
}
