#include "manager/qos/rtcp/rtcpPackets.h"

namespace {

enum PacketType { SENDER_REPORT = 200, RECEIVER_REPORT = 201, SOURCE_DESCRIPTION = 202, GOODBYE = 203, APP = 204 };
enum ItemType { END_OF_ITEMS = 0, CANONICAL_NAME = 1, PHONE = 4, TOOL = 6 };
constexpr uint8_t VERSION_2 = 0x80, VERSION_MASK = 0xC0, COUNT_MASK = 0x1F;
constexpr size_t WORD = 4, MAX_TEXT_LENGTH = 255;
constexpr int32_t MAX_LOSS = 0x7FFFFF;

void addText(OctetWriter& body, std::string_view text) {
    text = text.substr(0, MAX_TEXT_LENGTH);
    body.u8(text.size()).text(text);
}

int32_t withSign(uint32_t of24Bits) {
    return static_cast<int32_t>(of24Bits << 8) >> 8;
}

std::optional<RtcpReport> readReport(OctetReader body, bool ofSender, int blocks) {
    RtcpReport report{.ssrc = body.u32()};
    if (ofSender)
        report.sender = {body.u32(), body.u32(), body.u32(), body.u32(), body.u32()};
    if (body.failed())
        return std::nullopt;
    for (; blocks > 0; blocks--) {
        const ReportBlock block{body.u32(), body.u8(), withSign(body.u24()), body.u32(), body.u32(),
                                body.u32(), body.u32()};
        if (body.failed())
            break;
        report.blocks.push_back(block);
    }
    return report;
}

}  // namespace

void RTCPBuilder::add(int type, size_t count, const OctetWriter& body) {
    m_compound.u8(VERSION_2 | count)
        .u8(type)
        .u16((body.size() + WORD - 1) / WORD)
        .append(body.view())
        .padToMultipleOf(WORD);
}

void RTCPBuilder::AddReport(const RtcpReport& report) {
    OctetWriter body;
    body.u32(report.ssrc);
    if (const auto& sender = report.sender)
        body.u32(sender->ntpSeconds)
            .u32(sender->ntpFraction)
            .u32(sender->rtpTimestamp)
            .u32(sender->packets)
            .u32(sender->octets);
    for (const ReportBlock& block : report.blocks) {
        body.u32(block.ssrc).u8(block.fractionLost).u24(std::clamp(block.cumulativeLost, -MAX_LOSS, MAX_LOSS));
        body.u32(block.highestSequence).u32(block.jitter).u32(block.lastSenderReport).u32(block.delaySinceSenderReport);
    }
    add(report.sender ? SENDER_REPORT : RECEIVER_REPORT, report.blocks.size(), body);
}

void RTCPBuilder::AddSDESPacket(uint32_t ssrc, const SourceDescription& description) {
    OctetWriter body;
    body.u32(ssrc);
    for (const auto& [type, text] :
         {std::pair{CANONICAL_NAME, description.canonicalName}, {PHONE, description.phone}, {TOOL, description.tool}})
        if (!text.empty())
            addText(body.u8(type), text);
    add(SOURCE_DESCRIPTION, 1, body.u8(END_OF_ITEMS));
}

void RTCPBuilder::AddByePacket(uint32_t ssrc, std::string_view reason) {
    OctetWriter body;
    addText(body.u32(ssrc), reason);
    add(GOODBYE, 1, body);
}

void RTCPBuilder::AddAppPacket(uint32_t ssrc, int subtype, std::string_view name, OctetView data) {
    add(APP, subtype, OctetWriter().u32(ssrc).text(name).append(data));
}

std::optional<std::vector<RtcpReport>> readRtcpReports(OctetView datagram) {
    std::vector<RtcpReport> reports;
    OctetReader compound(datagram.first(datagram.size() / WORD * WORD));
    do {
        const uint8_t first = compound.u8(), type = compound.u8();
        const OctetReader body = compound.part(WORD * compound.u16());
        if (compound.failed() || (first & VERSION_MASK) != VERSION_2)
            return std::nullopt;
        if (type != SENDER_REPORT && type != RECEIVER_REPORT)
            continue;
        if (auto report = readReport(body, type == SENDER_REPORT, first & COUNT_MASK))
            reports.push_back(std::move(*report));
    } while (!compound.atEnd());
    return reports;
}
