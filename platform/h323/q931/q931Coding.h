// Codes and decodes call signalling messages. tpkt.h makes the frames in which they are sent.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

#include "platform/h323/asn1/pdu.h"
#include "platform/h323/q931/q931Message.h"

// Replaces the content of `encoded`. Fails if the message needs more than `limit` octets, if the content of an element
// is too long, or if the H.323 part cannot be encoded.
StackStatus q931_build_message(const Q931Message& message, std::vector<std::uint8_t>& encoded, std::size_t limit);

// After a failure, do not use the content of `message`.
StackStatus q931_parse_message(std::span<const std::uint8_t> encoded, Q931Message& message);
