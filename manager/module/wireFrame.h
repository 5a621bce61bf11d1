// The frames on the line between the phone and its button modules.
//
//     A5, address, length, segment, payload..., and on a registration frame a checksum
//
// The length counts all octets after it. The address contains the kind of the frame and the module's interface number,
// which the phone has assigned.
#pragma once

#include <optional>
#include <vector>

#include "platform/octets/octetReader.h"

struct WireFrame {
    enum Kind : uint8_t { data = 0, keepAlive = 0x40, registration = 0x80 };

    Kind kind = data;
    int interface = 0;   // from 3; 0 addresses all modules, or is sent by a module that has no number yet
    int segment = 0;     // which part of the message this frame contains, from 0
    bool isLast = true;  // this is the last part
    OctetView payload;   // refers to the buffer that was passed to readWireFrame
};

std::optional<WireFrame> readWireFrame(OctetView frame);  // std::nullopt if the header or the checksum is wrong
std::vector<uint8_t> buildWireFrame(const WireFrame& frame);

// The sum of all octets, which is the last octet of registration frames and of messages.
uint8_t moduleChecksum(OctetView octets);
