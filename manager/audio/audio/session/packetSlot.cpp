#include "manager/audio/audio/session/packetSlot.h"

namespace {
constexpr uint8_t VERSION_BITS = 0xC0, VERSION_2 = 0x80, HAS_EXTENSION = 0x10, SOURCE_COUNT_BITS = 0x0F;
constexpr uint8_t PAYLOAD_TYPE_BITS = 0x7F;
constexpr size_t WORD = 4, SEQUENCE_PLACE = 2;
}  // namespace

std::optional<RtpHeader> readRtpHeader(OctetView packet) {
    OctetReader reader(packet);
    const uint8_t flags = reader.u8();
    RtpHeader header;
    header.payloadType = reader.u8() & PAYLOAD_TYPE_BITS;
    header.sequence = reader.u16();
    header.timestamp = reader.u32();
    header.ssrc = reader.u32();
    reader.skip(WORD * (flags & SOURCE_COUNT_BITS));
    if (flags & HAS_EXTENSION) {
        reader.u16();  // its profile
        reader.skip(WORD * reader.u16());
    }
    if (reader.failed() || (flags & VERSION_BITS) != VERSION_2)
        return std::nullopt;
    header.length = packet.size() - reader.remaining();
    return header;
}

bool AudioPacketSlot::assign(OctetView packet) {
    if (packet.size() > LONGEST)
        return false;
    std::ranges::copy(packet, octets.begin());
    length = packet.size();
    return true;
}

void AudioPacketSlot::setSequence(uint16_t sequence) {
    octets[SEQUENCE_PLACE] = sequence >> 8;
    octets[SEQUENCE_PLACE + 1] = sequence & 0xFF;
}
