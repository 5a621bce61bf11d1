// Encoding and decoding of whole messages in aligned PER.
//
// Both may be called from any thread at any time: there is no context and no lock.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

// 0 is success. A failure has bit 30 set.
enum StackStatus : std::uint32_t {
    stackSuccess = 0,
    stackMalformed = 0x40010001,    // the octets are not such a message, or are cut short
    stackUnencodable = 0x40010002,  // a value is missing or lies outside of what its type admits
    stackUnknownRequest = 0x40020001,
    stackUnknownTimer = 0x40020002,
};

// Instantiated for h225::RasMessage, h225::H323_UserInformation, h235::ClearToken, h235::H235Key,
// h235::KeySyncMaterial, h245::OpenLogicalChannel, srtp::SrtpCryptoCapability, srtp::SrtpKeys and
// nsd::NonStandardDataMessage.
template <class Message>
StackStatus asn1_encode_pdu(const Message& message, std::vector<std::uint8_t>& encoded);

// Octets behind the message are ignored. The result is undefined but safe to destroy after a failure.
template <class Message>
StackStatus asn1_decode_pdu(std::span<const std::uint8_t> encoded, Message& message);
