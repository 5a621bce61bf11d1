/*
 * Ties the structures for H.245 logical channels to their schema types, so that an
 * OpenLogicalChannel can be converted as a whole. The mappings run from the inside out: addresses
 * and parameters come first, then capabilities and media types, then the channel parameters, and
 * last the OpenLogicalChannel that holds them all. It is also the one type declared as a complete
 * message, outside namespace asn1.
 */
#include "platform/h323/messages/h245.h"
#include "platform/h323/asn1/mapping.h"
#include "platform/h323/schema/h245.h"

namespace asn1 {

MAP_TYPE(h245::NonStandardIdentifier, h245::NonStandardIdentifier);
MAP_SEQUENCE(h245::NonStandardParameter, h245::NonStandardParameter, nonStandardIdentifier, data);
// The schema names a type defined inside another by its path, joined with an underscore: this is
// iPAddress within UnicastAddress.
MAP_SEQUENCE(h245::IpAddress, h245::UnicastAddress_iPAddress, network, tsapIdentifier);
MAP_SEQUENCE(h245::Ip6Address, h245::UnicastAddress_iP6Address, network, tsapIdentifier);
MAP_TYPE(h245::UnicastAddress, h245::UnicastAddress);
MAP_TYPE(h245::TransportAddress, h245::TransportAddress);
MAP_TYPE(h245::ParameterIdentifier, h245::ParameterIdentifier);
MAP_TYPE(h245::ParameterValue, h245::ParameterValue);
MAP_SEQUENCE(h245::GenericParameter, h245::GenericParameter, parameterIdentifier, parameterValue);
MAP_TYPE(h245::CapabilityIdentifier, h245::CapabilityIdentifier);
MAP_SEQUENCE(h245::GenericCapability, h245::GenericCapability, capabilityIdentifier, maxBitRate, collapsing,
             nonCollapsing, nonCollapsingRaw);
MAP_SEQUENCE(h245::G7231, h245::AudioCapability_g7231, maxAl_sduAudioFrames, silenceSuppression);
MAP_TYPE(h245::AudioCapability, h245::AudioCapability);
MAP_TYPE(h245::MediaEncryptionAlgorithm, h245::MediaEncryptionAlgorithm);
MAP_SEQUENCE(h245::EncryptionAuthenticationAndIntegrity, h245::EncryptionAuthenticationAndIntegrity,
             encryptionCapability, genericH235SecurityCapability);
// Separate from DataType, although both can hold an AudioCapability: audio is alternative 3 here
// but 4 in DataType.
MAP_TYPE(h245::MediaType, h245::H235Media_mediaType);
MAP_SEQUENCE(h245::H235Media, h245::H235Media, encryptionAuthenticationAndIntegrity, mediaType);
MAP_TYPE(h245::DataType, h245::DataType);
MAP_SEQUENCE(h245::H2250LogicalChannelParameters, h245::H2250LogicalChannelParameters, nonStandard, sessionID,
             mediaChannel, mediaGuaranteedDelivery, mediaControlChannel, mediaControlGuaranteedDelivery,
             silenceSuppression, dynamicRTPPayloadType);
// Forward and reverse need a type each, although both hold H2250LogicalChannelParameters: these
// are alternative 4 in the forward direction and 3 in the reverse one.
MAP_TYPE(h245::ForwardMultiplexParameters,
         h245::OpenLogicalChannel_forwardLogicalChannelParameters_multiplexParameters);
MAP_TYPE(h245::ReverseMultiplexParameters,
         h245::OpenLogicalChannel_reverseLogicalChannelParameters_multiplexParameters);
MAP_SEQUENCE(h245::ForwardLogicalChannelParameters, h245::OpenLogicalChannel_forwardLogicalChannelParameters, dataType,
             multiplexParameters);
MAP_SEQUENCE(h245::ReverseLogicalChannelParameters, h245::OpenLogicalChannel_reverseLogicalChannelParameters, dataType,
             multiplexParameters);
// h235Key is mapped as plain octets that already contain an encoded key, so the key has its own
// encoding step, apart from that of the channel.
MAP_SEQUENCE(h245::EncryptionSync, h245::EncryptionSync, synchFlag, h235Key);
MAP_SEQUENCE(h245::OpenLogicalChannel, h245::OpenLogicalChannel, forwardLogicalChannelNumber,
             forwardLogicalChannelParameters, reverseLogicalChannelParameters, encryptionSync);

}  // namespace asn1

MAP_PDU(h245::OpenLogicalChannel);
