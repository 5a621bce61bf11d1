// The frames on the line between the phone and its button modules.
//
//     A5, address, length, segment, payload..., and on a registration frame a checksum
//
// The length counts all octets behind it. The address holds the kind of the frame and the number that the phone has
// given to the module's interface.
#pragma once

#include <optional>
#include <vector>

#include "platform/octets/octetReader.h"

struct WireFrame {
    enum Kind : uint8_t { data = 0, keepAlive = 0x40, registration = 0x80 };

    Kind kind = data;
    int interface = 0;   // the module's number, from 3. 0: to all modules, or from one that has no number yet
    int segment = 0;     // which part of a message this frame carries, from 0
    bool isLast = true;  // this is the last part
    OctetView payload;   // readWireFrame: lies in the frame that was read
};

std::optional<WireFrame> readWireFrame(OctetView frame);  // none: its head or its checksum is wrong
std::vector<uint8_t> buildWireFrame(const WireFrame& frame);

// The sum of all octets. It stands at the end of registration frames and of messages.
uint8_t moduleChecksum(OctetView octets);
