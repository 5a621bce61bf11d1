#include "platform/dsp/voice/rtpPacket.h"

namespace {

constexpr uint8_t VERSION_BITS = 0xC0, VERSION_2 = 0x80, PADDED = 0x20, EXTENDED = 0x10, CONTRIBUTOR_BITS = 0x0F;
constexpr uint8_t MARKER = 0x80, TYPE_BITS = 0x7F;
constexpr size_t WORD = 4;

}  // namespace

std::optional<RtpPacket> RtpPacket::read(OctetView octets) {
    OctetReader reader(octets);
    const uint8_t flags = reader.u8(), type = reader.u8();
    RtpPacket packet{(type & MARKER) != 0, static_cast<uint8_t>(type & TYPE_BITS), reader.u16(), reader.u32(),
                     reader.u32()};
    reader.skip((flags & CONTRIBUTOR_BITS) * WORD);
    if (flags & EXTENDED) {
        reader.u16();  // its kind
        reader.skip(reader.u16() * WORD);
    }
    if (reader.failed() || (flags & VERSION_BITS) != VERSION_2)
        return std::nullopt;
    const size_t padding = flags & PADDED ? octets.back() : 0;
    if (padding > reader.remaining() || (flags & PADDED && padding == 0))
        return std::nullopt;
    packet.payload = reader.take(reader.remaining() - padding);
    return packet;
}

std::vector<uint8_t> RtpPacket::octets() const {
    OctetWriter writer;
    writer.u8(VERSION_2).u8((marker ? MARKER : 0) | (payloadType & TYPE_BITS));
    return writer.u16(sequence).u32(timestamp).u32(source).append(payload).take();
}
