// Codes and decodes whole messages by the rules of H.323 (ASN.1, aligned PER). Any thread may call at any time.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

// 0 is success. A failure has bit 30 set.
enum StackStatus : std::uint32_t {
    stackSuccess = 0,
    stackMalformed = 0x40010001,       // the octets are no such message, or they are cut short
    stackUnencodable = 0x40010002,     // a value is missing or not allowed, or the message is too long
    stackUnknownRequest = 0x40020001,  // there is no such request, or no call for it (ras.h, q931Call.h)
    stackUnknownTimer = 0x40020002,    // there is no request with this timer (ras.h)
};

// `Message` is one of: h225::RasMessage, h225::H323_UserInformation, h235::ClearToken, h235::H235Key,
// h235::KeySyncMaterial, h245::OpenLogicalChannel, srtp::SrtpCryptoCapability, srtp::SrtpKeys,
// nsd::NonStandardDataMessage. The octets replace what `encoded` has held. After a failure, do not use them.
template <class Message>
StackStatus asn1_encode_pdu(const Message& message, std::vector<std::uint8_t>& encoded);

// Octets after the message are ignored. After a failure, do not use the content of `message`.
template <class Message>
StackStatus asn1_decode_pdu(std::span<const std::uint8_t> encoded, Message& message);
