#include "manager/module/wireFrame.h"

#include <numeric>

#include "platform/octets/octetWriter.h"

namespace {
constexpr uint8_t START = 0xA5, INTERFACE = 0x0F, LAST_SEGMENT = 0x80;
}  // namespace

uint8_t moduleChecksum(OctetView octets) {
    return std::accumulate(octets.begin(), octets.end(), uint8_t{0});
}

std::optional<WireFrame> readWireFrame(OctetView frame) {
    OctetReader reader(frame);
    const uint8_t start = reader.u8(), address = reader.u8(), length = reader.u8(), segment = reader.u8();
    if (reader.failed() || start != START || length != reader.remaining() + 1)
        return std::nullopt;
    const bool isRegistration = address & WireFrame::registration;
    if (isRegistration && (reader.atEnd() || moduleChecksum(frame.first(frame.size() - 1)) != frame.back()))
        return std::nullopt;
    return WireFrame{.kind = isRegistration                   ? WireFrame::registration
                             : address & WireFrame::keepAlive ? WireFrame::keepAlive
                                                              : WireFrame::data,
                     .interface = address & INTERFACE,
                     .segment = segment & ~LAST_SEGMENT,
                     .isLast = (segment & LAST_SEGMENT) != 0,
                     .payload = reader.take(reader.remaining() - isRegistration)};
}

std::vector<uint8_t> buildWireFrame(const WireFrame& frame) {
    const bool hasChecksum = frame.kind == WireFrame::registration;
    OctetWriter writer;
    writer.u8(START).u8(frame.kind | frame.interface).u8(frame.payload.size() + 1 + hasChecksum);
    writer.u8(frame.segment | (frame.isLast ? LAST_SEGMENT : 0)).append(frame.payload);
    if (hasChecksum)
        writer.u8(moduleChecksum(writer.view()));
    return writer.take();
}
