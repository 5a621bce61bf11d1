/*
 * Splits a received datagram into header fields and a view of its payload, and writes packets for
 * sending, without padding.
 */
#include "platform/dsp/voice/rtpPacket.h"

#include "platform/dsp/rtpHeader.h"

std::optional<RtpPacket> RtpPacket::read(OctetView octets) {
    const std::optional<RtpHeader> header = readRtpHeader(octets);
    if (!header)
        return std::nullopt;
    const OctetView rest = octets.subspan(header->length);
    // The last octet counts the padding, itself included, so 0 is malformed. With 164 octets after
    // the header and a count of 4, the payload has 160.
    const size_t padding = header->padded ? octets.back() : 0;
    if (padding > rest.size() || (header->padded && padding == 0))
        return std::nullopt;
    return RtpPacket{header->marker,    header->payloadType, header->sequence,
                     header->timestamp, header->ssrc,        rest.first(rest.size() - padding)};
}

std::vector<uint8_t> RtpPacket::octets() const {
    OctetWriter writer;
    writer.u8(RtpHeader::VERSION_2).u8((marker ? RtpHeader::MARKER : 0) | (payloadType & RtpHeader::TYPE_MASK));
    return writer.u16(sequence).u32(timestamp).u32(ssrc).append(payload).take();
}
