// An RTP packet on its way between the DSP and the network.
#pragma once

#include <array>

#include "platform/dsp/rtpHeader.h"

// Roll-overs * 65536 + sequence number, taken to lie nearest to an index that is known. Negative: before the first.
constexpr int64_t packetIndexNear(int64_t known, uint16_t sequence) {
    return known + static_cast<int16_t>(static_cast<uint16_t>(sequence - known));
}

// How far a source has come.
struct PacketPosition {
    uint32_t ssrc;
    int64_t index;
};

struct AudioPacketSlot {
    static constexpr size_t LONGEST = 1000, ROOM_FOR_TAG = 16;

    std::array<uint8_t, LONGEST + ROOM_FOR_TAG> octets;
    size_t length = 0;

    bool assign(OctetView packet);  // false for one that is too long
    void setSequence(uint16_t sequence);
    OctetView view() const { return {octets.data(), length}; }
};
