// Call signalling messages as octets, without the TPKT frame that carries them.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

#include "platform/h323/asn1/pdu.h"
#include "platform/h323/q931/q931Message.h"

// Fails when the message takes more than `limit` octets, or an element more than it can hold.
StackStatus q931_build_message(const Q931Message& message, std::vector<std::uint8_t>& encoded, std::size_t limit);

StackStatus q931_parse_message(std::span<const std::uint8_t> encoded, Q931Message& message);
