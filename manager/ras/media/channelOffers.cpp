#include "manager/ras/media/channelOffers.h"

#include <algorithm>

#include "core/net/ipv6Address.h"
#include "manager/audio/audio/mediaMessages.h"
#include "platform/console/console.h"
#include "platform/h323/asn1/pdu.h"
#include "platform/h323/identifiers.h"
#include "platform/h323/messages/srtp.h"

using namespace h245;

namespace {

constexpr uint8_t AUDIO_SESSION = 1;
constexpr uint32_t G726_BIT_RATE = 320;  // in units of 100 bit/s
const ForwardLogicalChannelParameters NO_FORWARD_CHANNEL{DataType::nullData, ForwardMultiplexParameters::none};

TransportAddress transportAddress(const SocketAddress& address) {
    if (const auto ipv4 = parseIPv4(address.text())) {
        IpAddress octets{.tsapIdentifier = address.port()};
        const IPv6Bytes mapped = ipv4_to_mapped_ipv6(*ipv4);
        std::copy(mapped.end() - octets.network.size(), mapped.end(), octets.network.begin());
        return UnicastAddress(octets);
    }
    return UnicastAddress(Ip6Address{parseIPv6(address.text()).value_or(IPv6Bytes{}), address.port()});
}

AudioCapability capabilityOf(const AudioCapabilityRow& row) {
    if (row.type != CapabilityType::genericG726)
        return NumberAlternative{static_cast<uint16_t>(row.type), row.value};
    const NumberAlternative samples{ParameterValue::unsignedMin, row.value};
    return GenericCapability{.capabilityIdentifier = identifiers::g726,
                             .maxBitRate = G726_BIT_RATE,
                             .collapsing = {{GenericParameter{G726_SAMPLES_PARAMETER, samples}}}};
}

GenericCapability srtpCapability() {
    const srtp::SrtpCryptoInfo suite{
        .cryptoSuite = identifiers::srtpAes128Hmac80,
        .sessionParams = {{.unencryptedSrtp = false, .unencryptedSrtcp = true, .unauthenticatedSrtp = false}}};
    OctetString encoded;
    asn1_encode_pdu(srtp::SrtpCryptoCapability{suite}, encoded);
    return {.capabilityIdentifier = identifiers::srtpCapability,
            .collapsing = {{GenericParameter{SRTP_CAPABILITY_PARAMETER, encoded}}}};
}

DataType dataTypeOf(const AudioCapabilityRow& row, MediaSuite suite) {
    if (suite == SUITE_NONE)
        return capabilityOf(row);
    H235Media media{.mediaType = capabilityOf(row)};
    if (suite == SUITE_AES)
        media.encryptionAuthenticationAndIntegrity.encryptionCapability.emplace(1, identifiers::aes128CounterMode);
    else
        media.encryptionAuthenticationAndIntegrity.genericH235SecurityCapability = srtpCapability();
    return media;
}

OpenLogicalChannel sendingChannel(DataType type) {
    const H2250LogicalChannelParameters parameters{
        .nonStandard = {{NonStandardParameter{identifiers::layer3Parameters, {}}}}, .sessionID = AUDIO_SESSION};
    return {.forwardLogicalChannelParameters = {std::move(type), parameters}};
}

OpenLogicalChannel receivingChannel(DataType type, const SocketAddress& rtp) {
    const H2250LogicalChannelParameters parameters{
        .sessionID = AUDIO_SESSION,
        .mediaChannel = transportAddress(rtp),
        .mediaGuaranteedDelivery = false,
        .mediaControlChannel = transportAddress(rtp.withPort(rtp.port() + 1)),
        .mediaControlGuaranteedDelivery = false,
        .silenceSuppression = true};
    return {.forwardLogicalChannelParameters = NO_FORWARD_CHANNEL,
            .reverseLogicalChannelParameters = {{std::move(type), parameters}}};
}

// Numbers the two channels and adds them. Adds neither if one cannot be encoded.
void addPair(std::vector<OctetString>& offers, OpenLogicalChannel sending, OpenLogicalChannel receiving) {
    sending.forwardLogicalChannelNumber = offers.size() + 1;
    receiving.forwardLogicalChannelNumber = offers.size() + 2;
    OctetString forward, reverse;
    if (const StackStatus failure = asn1_encode_pdu(sending, forward))
        return printLine("ERROR: buildOLC: TqASN1EncodePDU failed for forward OLC (%x).", failure);
    if (const StackStatus failure = asn1_encode_pdu(receiving, reverse))
        return printLine("ERROR: buildOLC: TqASN1EncodePDU failed for reverse OLC (%x).", failure);
    offers.push_back(std::move(forward));
    offers.push_back(std::move(reverse));
}

}  // namespace

// The table has a row for each codec and packet length. The phone offers to receive the longest packets and to send the
// shortest.
std::vector<OctetString> offerChannels(const SocketAddress& rtpAddress) {
    std::vector<OctetString> offers;
    const auto table = audioGetCapabilityTable();
    for (const MediaSuite suite : {SUITE_SRTP_80, SUITE_AES, SUITE_NONE})
        for (auto longest = table.begin(); longest != table.end();) {
            const auto next = std::find_if(longest, table.end(), [&](auto& row) { return row.type != longest->type; });
            addPair(offers, sendingChannel(dataTypeOf(*std::prev(next), suite)),
                    receivingChannel(dataTypeOf(*longest, suite), rtpAddress));
            longest = next;
        }
    return offers;
}

std::vector<OctetString> offerNullChannels() {
    std::vector<OctetString> offers;
    addPair(offers, {.forwardLogicalChannelParameters = NO_FORWARD_CHANNEL},
            {.forwardLogicalChannelParameters = NO_FORWARD_CHANNEL,
             .reverseLogicalChannelParameters = {{DataType::nullData}}});
    return offers;
}
