// The messages between the phone and the program "vpnd" (tools/phone/vpnd/) on a Unix domain socket. "vpnd" sends every
// packet of the network interface to the phone, which replies what to do with it. A message consists of a header and,
// for some commands, a packet.
#pragma once

#include <optional>
#include <vector>

#include "platform/octets/octetReader.h"

// Numbers are in host byte order.
struct VpndHeader {
    enum Command : uint8_t {
        NONE = 0,     // in all messages from "vpnd"
        REPLACE = 3,  // the packet after this header passes in place of the one from "vpnd"
        ACCEPT = 4,   // the packet passes unchanged
        BEGIN = 5,    // the phone's first message: "vpnd" starts to intercept packets
        DROP = 6,
    };
    enum Direction : uint8_t { INCOMING = 1, OUTGOING = 2 };

    uint8_t command = NONE;  // set by the phone
    uint8_t direction = 0;   // set by "vpnd"
    uint8_t passes = 0;      // set by the phone: 1 with REPLACE and ACCEPT; "vpnd" ignores it
    uint8_t unused1 = 0;
    uint32_t id = 0;      // the packet's number, which the reply repeats
    uint16_t length = 0;  // of the packet after the header; 0 if there is none
    uint16_t unused2 = 0;
};
static_assert(sizeof(VpndHeader) == 12);

struct VpndMessage {
    VpndHeader header;
    std::span<uint8_t> packet;  // valid until the next call of VpndReader::fill()
};

// Reads messages from a socket, where they may arrive in pieces.
class VpndReader {
public:
    VpndReader() : m_octets(2 * MAX_LENGTH) {}

    bool fill(int socket);              // reads once, without blocking; returns false if the connection has ended
    std::optional<VpndMessage> next();  // std::nullopt if there is no complete message; call fill() only then

private:
    static constexpr size_t MAX_LENGTH = sizeof(VpndHeader) + UINT16_MAX;

    std::vector<uint8_t> m_octets;
    size_t m_begin = 0, m_end = 0;
};

// Sends the header and the packet without blocking. `header.length` must be the length of the packet. Returns how many
// octets were sent, and the caller must send the rest. Returns -1 if the connection has ended.
ssize_t sendVpndMessage(int socket, const VpndHeader& header, OctetView packet);
