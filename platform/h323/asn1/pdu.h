// Encodes and decodes complete messages in aligned PER, the ASN.1 encoding of H.323. Thread-safe.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

// 0 is success. Errors have bit 30 set.
enum StackStatus : std::uint32_t {
    stackSuccess = 0,
    stackMalformed = 0x40010001,       // the message is malformed or truncated
    stackUnencodable = 0x40010002,     // a value is missing or not allowed, or the message is too long
    stackUnknownRequest = 0x40020001,  // no such request, or no call for it (ras.h, q931Call.h)
    stackUnknownTimer = 0x40020002,    // no request with this timer (ras.h)
};

// `Message` is one of: h225::RasMessage, h225::H323_UserInformation, h235::ClearToken, h235::H235Key,
// h235::KeySyncMaterial, h245::OpenLogicalChannel, srtp::SrtpCryptoCapability, srtp::SrtpKeys,
// nsd::NonStandardDataMessage. Replaces the content of `encoded`, which is unusable after an error.
template <class Message>
StackStatus asn1_encode_pdu(const Message& message, std::vector<std::uint8_t>& encoded);

// Ignores octets after the message. The content of `message` is unusable after an error.
template <class Message>
StackStatus asn1_decode_pdu(std::span<const std::uint8_t> encoded, Message& message);
