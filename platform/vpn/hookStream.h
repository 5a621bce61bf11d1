// What the phone and its packet hook ("vpnd") tell each other over a local socket: a header, and behind it a packet.
//
// The hook hands over every packet of the interface, and does with it what the phone answers.
#pragma once

#include <optional>
#include <vector>

#include "platform/octets/octetReader.h"

// In the machine's own order of octets: both ends are the same machine.
struct HookHeader {
    enum Command : uint8_t { NONE = 0, REPLACE = 3, ACCEPT = 4, BEGIN = 5, DROP = 6 };
    enum Direction : uint8_t { INCOMING = 1, OUTGOING = 2 };

    uint8_t command = NONE;  // the phone's
    uint8_t direction = 0;   // the hook's
    uint8_t passes = 0;      // the phone's: 1 unless the packet is dropped
    uint8_t unused1 = 0;
    uint32_t id = 0;      // of the packet; the answer carries it back
    uint16_t length = 0;  // of the packet behind the header
    uint16_t unused2 = 0;
};
static_assert(sizeof(HookHeader) == 12);

struct HookMessage {
    HookHeader header;
    std::span<uint8_t> packet;  // until the next call
};

// Takes messages from a socket however they are cut up.
class HookReader {
public:
    HookReader() : m_octets(2 * LONGEST) {}

    bool fill(int socket);  // once, when the socket is readable. False: the other end is gone
    std::optional<HookMessage> next();

private:
    static constexpr size_t LONGEST = sizeof(HookHeader) + UINT16_MAX;

    std::vector<uint8_t> m_octets;
    size_t m_begin = 0, m_end = 0;
};

// Sends in one piece what the socket takes without waiting: the number of octets, or -1 when the other end is gone.
ssize_t sendHookMessage(int socket, const HookHeader& header, OctetView packet);
