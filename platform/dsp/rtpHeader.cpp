/*
 * Parses the fixed part of an RTP header, then skips the variable parts to find where the payload
 * starts.
 */
#include "platform/dsp/rtpHeader.h"

std::optional<RtpHeader> readRtpHeader(OctetView packet) {
    constexpr uint8_t VERSION_MASK = 0xC0, PADDED = 0x20, EXTENDED = 0x10, CSRC_COUNT_MASK = 0x0F;
    constexpr size_t WORD = 4;
    OctetReader reader(packet);
    const uint8_t flags = reader.u8(), type = reader.u8();
    // The initializers run in the order written, which has to be the order of the fields in the
    // packet.
    RtpHeader header{.padded = (flags & PADDED) != 0,
                     .marker = (type & RtpHeader::MARKER) != 0,
                     .payloadType = static_cast<uint8_t>(type & RtpHeader::TYPE_MASK),
                     .sequence = reader.u16(),
                     .timestamp = reader.u32(),
                     .ssrc = reader.u32()};
    reader.skip((flags & CSRC_COUNT_MASK) * WORD);
    if (flags & EXTENDED) {
        reader.u16();  // the type of the extension
        // The extension states its length in words, without its own 4 octets.
        reader.skip(reader.u16() * WORD);
    }
    // One check covers all reads and skips above, so no field may be used before it.
    if (reader.failed() || (flags & VERSION_MASK) != RtpHeader::VERSION_2)
        return std::nullopt;
    // For example, two CSRC entries and no extension give 12 + 2 * 4 = 20.
    header.length = packet.size() - reader.remaining();
    return header;
}
