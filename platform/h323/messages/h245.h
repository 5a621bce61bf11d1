// Logical channels of H.245, by which the phone and the call server negotiate the RTP stream of a call. They are sent
// in call signalling messages (fast start). Most components that the phone neither sends nor reads are omitted.
//
// The alternatives of a choice are numbered from 1, in the order of the standard. `alternatives` lists the numbers
// of a Choice's types. It has 0 for NumberAlternative, which represents several alternatives: the member `alternative`
// is then one of the enumerators.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

#include "platform/h323/asn1/values.h"

namespace h245 {

using asn1::NumberAlternative;
using asn1::ObjectIdentifier;
using asn1::OctetString;

struct NonStandardIdentifier : asn1::Choice<ObjectIdentifier> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1};
};

struct NonStandardParameter {
    NonStandardIdentifier nonStandardIdentifier;
    OctetString data;
};

struct IpAddress {
    std::array<std::uint8_t, 4> network{};
    std::uint16_t tsapIdentifier = 0;
    bool operator==(const IpAddress&) const = default;
};

struct Ip6Address {
    std::array<std::uint8_t, 16> network{};
    std::uint16_t tsapIdentifier = 0;
    bool operator==(const Ip6Address&) const = default;
};

struct UnicastAddress : asn1::Choice<IpAddress, Ip6Address> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1, 3};
};

struct TransportAddress : asn1::Choice<UnicastAddress> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1};
};

// --- Capabilities ---
struct ParameterIdentifier : asn1::Choice<std::uint8_t> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1};  // standard
};

struct ParameterValue : asn1::Choice<NumberAlternative, OctetString> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {0, 7};
    enum : std::uint16_t { booleanArray = 2, unsignedMin, unsignedMax, unsigned32Min, unsigned32Max };
};

struct GenericParameter {
    ParameterIdentifier parameterIdentifier;
    ParameterValue parameterValue;
};

struct CapabilityIdentifier : asn1::Choice<ObjectIdentifier> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1};  // standard
};

struct GenericCapability {
    CapabilityIdentifier capabilityIdentifier;
    std::optional<std::uint32_t> maxBitRate;
    std::optional<std::vector<GenericParameter>> collapsing;
    std::optional<std::vector<GenericParameter>> nonCollapsing;
    std::optional<OctetString> nonCollapsingRaw;
};

struct G7231 {
    std::uint16_t maxAl_sduAudioFrames = 1;
    bool silenceSuppression = false;
};

struct AudioCapability : asn1::Choice<NumberAlternative, G7231, GenericCapability> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {0, 9, 21};
    // NumberAlternative::value is the packet time: for G.711 and G.722 in milliseconds, for the others in frames.
    enum : std::uint16_t {
        g711Alaw64k = 2,
        g711Alaw56k,
        g711Ulaw64k,
        g711Ulaw56k,
        g722_64k,
        g722_56k,
        g722_48k,
        g7231,
        g728,
        g729,
        g729AnnexA,
        g729wAnnexB = 15,
        g729AnnexAwAnnexB,
        genericAudioCapability = 21,
    };
};

struct MediaEncryptionAlgorithm : asn1::Choice<ObjectIdentifier> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {2};  // algorithm
};

struct EncryptionAuthenticationAndIntegrity {
    std::optional<std::vector<MediaEncryptionAlgorithm>> encryptionCapability;
    std::optional<GenericCapability> genericH235SecurityCapability;
};

struct MediaType : asn1::Choice<AudioCapability> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {3};  // audioData
};

struct H235Media {
    EncryptionAuthenticationAndIntegrity encryptionAuthenticationAndIntegrity;
    MediaType mediaType;
};

struct DataType : asn1::Choice<AudioCapability, H235Media> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {4, 8};  // audioData, h235Media
    static constexpr asn1::Alternative nullData{2};
};

// --- Channels ---
struct H2250LogicalChannelParameters {
    std::optional<std::vector<NonStandardParameter>> nonStandard;
    std::uint8_t sessionID = 0;
    std::optional<TransportAddress> mediaChannel;
    std::optional<bool> mediaGuaranteedDelivery;
    std::optional<TransportAddress> mediaControlChannel;
    std::optional<bool> mediaControlGuaranteedDelivery;
    std::optional<bool> silenceSuppression;
    std::optional<std::uint8_t> dynamicRTPPayloadType;
};

struct ForwardMultiplexParameters : asn1::Choice<H2250LogicalChannelParameters> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {4};
    static constexpr asn1::Alternative none{5};
};

struct ReverseMultiplexParameters : asn1::Choice<H2250LogicalChannelParameters> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {3};
};

struct ForwardLogicalChannelParameters {
    DataType dataType;
    ForwardMultiplexParameters multiplexParameters;
};

struct ReverseLogicalChannelParameters {
    DataType dataType;
    std::optional<ReverseMultiplexParameters> multiplexParameters;
};

struct EncryptionSync {
    std::uint8_t synchFlag = 0;
    OctetString h235Key;  // an encoded h235::H235Key
};

struct OpenLogicalChannel {
    std::uint16_t forwardLogicalChannelNumber = 0;
    ForwardLogicalChannelParameters forwardLogicalChannelParameters;
    std::optional<ReverseLogicalChannelParameters> reverseLogicalChannelParameters;
    std::optional<EncryptionSync> encryptionSync;
};

}  // namespace h245
