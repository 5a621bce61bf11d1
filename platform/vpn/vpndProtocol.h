// The messages between the phone and the program "vpnd" (tools/phone/vpnd/) over a local socket. "vpnd" sends the phone
// every packet of the network interface. The phone answers what is to become of the packet. A message is a header, and
// behind it a packet if there is one.
#pragma once

#include <optional>
#include <vector>

#include "platform/octets/octetReader.h"

// Numbers have the machine's own byte order.
struct VpndHeader {
    enum Command : uint8_t {
        NONE = 0,     // in all messages of "vpnd"
        REPLACE = 3,  // the packet behind this header passes, and not the one that "vpnd" has sent
        ACCEPT = 4,   // the packet passes unchanged
        BEGIN = 5,    // the phone's first message: from now on "vpnd" takes packets from the interface
        DROP = 6,
    };
    enum Direction : uint8_t { INCOMING = 1, OUTGOING = 2 };

    uint8_t command = NONE;  // set by the phone
    uint8_t direction = 0;   // set by "vpnd"
    uint8_t passes = 0;      // set by the phone: 1 with REPLACE and ACCEPT; "vpnd" ignores it
    uint8_t unused1 = 0;
    uint32_t id = 0;      // the packet's number, which the answer repeats
    uint16_t length = 0;  // of the packet behind the header; 0: there is none
    uint16_t unused2 = 0;
};
static_assert(sizeof(VpndHeader) == 12);

struct VpndMessage {
    VpndHeader header;
    std::span<uint8_t> packet;  // valid until the next call of the VpndReader
};

// Reads messages from a socket, where they may arrive in pieces.
class VpndReader {
public:
    VpndReader() : m_octets(2 * MAX_LENGTH) {}

    bool fill(int socket);              // reads once, without waiting. False: the connection has ended
    std::optional<VpndMessage> next();  // none: no complete message is left; only then call fill() again

private:
    static constexpr size_t MAX_LENGTH = sizeof(VpndHeader) + UINT16_MAX;

    std::vector<uint8_t> m_octets;
    size_t m_begin = 0, m_end = 0;
};

// Sends header and packet without waiting. `header.length` must be the packet's. Returns how many octets
// the socket has taken; the caller must send the rest. -1: the connection has ended.
ssize_t sendVpndMessage(int socket, const VpndHeader& header, OctetView packet);
