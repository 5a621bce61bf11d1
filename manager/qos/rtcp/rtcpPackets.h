// Writes and reads the packets of RTCP (RFC 3550). Several of them together form one datagram, a compound packet.
#pragma once

#include <optional>
#include <string>

#include "platform/octets/octetWriter.h"

// What a sender says about its own stream.
struct SenderInfo {
    uint32_t ntpSeconds = 0;
    uint32_t ntpFraction = 0;
    uint32_t rtpTimestamp = 0;
    uint32_t packets = 0;
    uint32_t octets = 0;

    // The middle 32 bits of the time. A receiver returns them as ReportBlock::lastSenderReport.
    uint32_t middleOfTime() const { return ntpSeconds << 16 | ntpFraction >> 16; }
};

// What a receiver says about the stream from one source.
struct ReportBlock {
    uint32_t source = 0;
    uint8_t fractionLost = 0;    // since the last report, in 256ths
    int32_t cumulativeLost = 0;  // packets
    uint32_t highestSequence = 0;
    uint32_t jitter = 0;                  // in units of the RTP timestamp
    uint32_t lastSenderReport = 0;        // 0: none has come
    uint32_t delaySinceSenderReport = 0;  // in 65536ths of a second
};

// A sender report. Without `sender` it is a receiver report.
struct RtcpReport {
    uint32_t ssrc = 0;
    std::optional<SenderInfo> sender;
    std::vector<ReportBlock> blocks;  // at most 31
};

// An empty text is left out of the packet.
struct SourceDescription {
    std::string canonicalName;
    std::string phone;
    std::string tool;
};

// Each function adds a packet to the compound packet.
class RTCPBuilder {
public:
    void AddReport(const RtcpReport& report);
    void AddSDESPacket(uint32_t ssrc, const SourceDescription& description);
    void AddByePacket(uint32_t ssrc, std::string_view reason);
    // `name` has four characters. After `data`, zeros fill the packet up to a multiple of four octets.
    void AddAppPacket(uint32_t ssrc, int subtype, std::string_view name, OctetView data);

    OctetView packet() const { return m_compound.view(); }

private:
    void add(int type, size_t count, const OctetWriter& body);

    OctetWriter m_compound;
};

// The sender and receiver reports in a datagram, without blocks that are cut short. None: it is no compound packet.
std::optional<std::vector<RtcpReport>> readRtcpReports(OctetView datagram);
