// The frames on the line between the phone and its button modules.
//
//     A5, address, length, segment, payload..., and on a registration frame a checksum
//
// The length counts what follows it. The address holds the number of an interface, or 0 for all.
#pragma once

#include <optional>
#include <vector>

#include "platform/octets/octetReader.h"

struct WireFrame {
    enum Kind : uint8_t { data = 0, keepAlive = 0x40, registration = 0x80 };

    Kind kind = data;
    int interface = 0;
    int segment = 0;     // of a message, from 0
    bool isLast = true;  // segment of it
    OctetView payload;   // of the frame that was read
};

std::optional<WireFrame> readWireFrame(OctetView frame);
std::vector<uint8_t> wireFrame(const WireFrame& frame);

// The sum of all octets, which closes registration frames and messages.
uint8_t moduleChecksum(OctetView octets);
