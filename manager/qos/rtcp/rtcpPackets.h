// Builds and parses RTCP packets (RFC 3550). Several of them together form one datagram, a compound packet.
#pragma once

#include <optional>
#include <string>

#include "platform/octets/octetWriter.h"

// The sender info of a sender report.
struct SenderInfo {
    uint32_t ntpSeconds = 0;
    uint32_t ntpFraction = 0;
    uint32_t rtpTimestamp = 0;
    uint32_t packets = 0;
    uint32_t octets = 0;

    // The middle 32 bits of the NTP timestamp. A receiver returns them as ReportBlock::lastSenderReport.
    uint32_t compactNtpTime() const { return ntpSeconds << 16 | ntpFraction >> 16; }
};

// A receiver's report on the stream with this SSRC.
struct ReportBlock {
    uint32_t ssrc = 0;
    uint8_t fractionLost = 0;    // since the last report, in 256ths
    int32_t cumulativeLost = 0;  // packets
    uint32_t highestSequence = 0;
    uint32_t jitter = 0;                  // in units of the RTP timestamp
    uint32_t lastSenderReport = 0;        // 0: none has arrived
    uint32_t delaySinceSenderReport = 0;  // in 65536ths of a second
};

// A sender report. Without `sender` it is a receiver report.
struct RtcpReport {
    uint32_t ssrc = 0;
    std::optional<SenderInfo> sender;
    std::vector<ReportBlock> blocks;  // at most 31
};

// Empty texts are omitted from the packet.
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
    // `name` has four characters. `data` is padded with zeros to a multiple of four octets.
    void AddAppPacket(uint32_t ssrc, int subtype, std::string_view name, OctetView data);

    OctetView packet() const { return m_compound.view(); }

private:
    void add(int type, size_t count, const OctetWriter& body);

    OctetWriter m_compound;
};

// Returns the sender and receiver reports in a datagram, without truncated blocks, or std::nullopt if it is not a
// compound packet.
std::optional<std::vector<RtcpReport>> readRtcpReports(OctetView datagram);
