// Encodes and decodes call signalling messages. They are sent in TPKT frames (tpkt.h).
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

#include "platform/h323/asn1/pdu.h"
#include "platform/h323/q931/q931Message.h"

// Replaces the content of `encoded`. Fails if the message is longer than `limit` octets, if the content of an element
// is too long, or if the H.323 part cannot be encoded.
StackStatus q931_build_message(const Q931Message& message, std::vector<std::uint8_t>& encoded, std::size_t limit);

// The content of `message` is unusable after an error.
StackStatus q931_parse_message(std::span<const std::uint8_t> encoded, Q931Message& message);
