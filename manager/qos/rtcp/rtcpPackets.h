// The packets of RTCP (RFC 3550): written one behind the other into a compound packet, and read out of one.
#pragma once

#include <optional>
#include <string>

#include "platform/octets/octetWriter.h"

struct SenderInfo {
    uint32_t ntpSeconds = 0;
    uint32_t ntpFraction = 0;
    uint32_t rtpTimestamp = 0;
    uint32_t packets = 0;
    uint32_t octets = 0;

    uint32_t middleOfTime() const { return ntpSeconds << 16 | ntpFraction >> 16; }  // as a report block returns it
};

struct ReportBlock {
    uint32_t source = 0;
    uint8_t fractionLost = 0;  // in 256ths
    int32_t cumulativeLost = 0;
    uint32_t highestSequence = 0;
    uint32_t jitter = 0;
    uint32_t lastSenderReport = 0;
    uint32_t delaySinceSenderReport = 0;  // in 65536ths of a second
};

// A sender report, or without sender information a receiver report.
struct RtcpReport {
    uint32_t ssrc = 0;
    std::optional<SenderInfo> sender;
    std::vector<ReportBlock> blocks;  // up to 31
};

struct SourceDescription {
    std::string canonicalName;
    std::string phone;
    std::string tool;
};

class RTCPBuilder {
public:
    void AddReport(const RtcpReport& report);
    void AddSDESPacket(uint32_t ssrc, const SourceDescription& description);
    void AddByePacket(uint32_t ssrc, std::string_view reason);
    void AddAppPacket(uint32_t ssrc, int subtype, std::string_view name, OctetView data);

    OctetView packet() const { return m_compound.view(); }

private:
    void add(int type, size_t count, const OctetWriter& body);

    OctetWriter m_compound;
};

// Its reports, as far as they lie wholly inside their packets. None when it is no compound packet.
std::optional<std::vector<RtcpReport>> readRtcpReports(OctetView datagram);
