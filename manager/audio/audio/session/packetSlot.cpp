/*
 * Copies a packet into its fixed buffer and rewrites its sequence number in place.
 */
#include "manager/audio/audio/session/packetSlot.h"

bool AudioPacketSlot::assign(OctetView packet) {
    if (packet.size() > MAX_LENGTH)
        return false;
    std::ranges::copy(packet, octets.begin());
    length = packet.size();
    return true;
}

void AudioPacketSlot::setSequence(uint16_t sequence) {
    constexpr size_t SEQUENCE_OFFSET = 2;
    // High octet first, as RTP requires: 0x1234 becomes 0x12, 0x34.
    octets[SEQUENCE_OFFSET] = sequence >> 8;
    octets[SEQUENCE_OFFSET + 1] = sequence & 0xFF;
}
