// An RTP packet on its way between the DSP and the network, and its place in the stream.
#pragma once

#include <array>

#include "platform/dsp/rtpHeader.h"

// A packet's index counts on where its sequence number of 16 bits rolls over: roll-overs * 65536 + sequence number.
// Returns the index with this sequence number that lies nearest to `known`. Negative: the packet was sent before the
// stream's first one.
constexpr int64_t packetIndexNear(int64_t known, uint16_t sequence) {
    return known + static_cast<int16_t>(static_cast<uint16_t>(sequence - known));
}

// A packet's source and its index there.
struct PacketPosition {
    uint32_t ssrc;
    int64_t index;
};

struct AudioPacketSlot {
    static constexpr size_t MAX_LENGTH = 1000, ROOM_FOR_TAG = 16;  // SRTP appends its tag to the packet

    std::array<uint8_t, MAX_LENGTH + ROOM_FOR_TAG> octets;
    size_t length = 0;

    bool assign(OctetView packet);  // false, and nothing changes, when the packet is longer than MAX_LENGTH
    void setSequence(uint16_t sequence);
    OctetView view() const { return {octets.data(), length}; }
};
