// The buffer for an RTP packet between the DSP and the network, and the packet's position in the stream.
#pragma once

#include <array>

#include "platform/dsp/rtpHeader.h"

// A packet's index extends its 16-bit sequence number: rollover count * 65536 + sequence number, as in SRTP. Returns
// the index with this sequence number that is nearest to `reference`. It is negative if the packet was sent before the
// stream's first one.
constexpr int64_t packetIndexNear(int64_t reference, uint16_t sequence) {
    return reference + static_cast<int16_t>(static_cast<uint16_t>(sequence - reference));
}

// The SSRC and the index of a packet.
struct PacketPosition {
    uint32_t ssrc;
    int64_t index;
};

struct AudioPacketSlot {
    static constexpr size_t MAX_LENGTH = 1000, ROOM_FOR_TAG = 16;  // SRTP appends its tag to the packet

    std::array<uint8_t, MAX_LENGTH + ROOM_FOR_TAG> octets;
    size_t length = 0;

    bool assign(OctetView packet);  // returns false and changes nothing if the packet is longer than MAX_LENGTH
    void setSequence(uint16_t sequence);
    OctetView view() const { return {octets.data(), length}; }
};
