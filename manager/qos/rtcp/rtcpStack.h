// The RTCP calculations for one audio stream. From the stream's statistics and the far end's reports, it computes
// packet loss, the round-trip time and the phone's own reports. It uses neither sockets nor clocks.
#pragma once

#include <chrono>
#include <map>

#include "manager/qos/rtcp/rtcpPackets.h"
#include "manager/qos/rtcp/streamStats.h"

using RtcpTime = std::chrono::system_clock::time_point;

class RTCPStack {
public:
    // A report, and two values about the far end's packets that it does not contain. Both are 0 if no packet has
    // arrived since the last report, even the total.
    struct BuiltReport {
        RtcpReport report;
        int fractionLostOrDiscarded = 0;  // since the last report, in 256ths
        int packetsLost = 0;              // since the stream started
    };
    // Builds the phone's next report. "Since the last report" means since the last call of this function.
    BuiltReport BuildReport(const StreamStats& stats, RtcpTime now);
    // Handles reports of the far end, and updates the round-trip time from them.
    void ProcessReports(const std::vector<RtcpReport>& reports, RtcpTime arrival);

    // The phone's SSRC in its last report. 0: it has none yet, and no report may be sent.
    uint32_t ssrc() const { return m_ssrc; }
    int roundTripTime() const { return m_roundTripTime; }  // milliseconds; 0: unknown, or less than one

private:
    struct Source {
        std::optional<std::pair<SenderInfo, RtcpTime>> lastReport;  // the latest sender report and its time of arrival
        std::optional<uint32_t> highestSequence;                    // the upper 16 bits are the rollover count
        uint16_t baseSequence = 0;                                  // of the first packet
        int64_t expected = 0, received = 0, discarded = 0;          // the counts at the phone's last report
    };

    Source* sourceOf(uint32_t ssrc);  // nullptr if there are too many sources already

    std::map<uint32_t, Source> m_sources;
    uint32_t m_ssrc = 0;
    int m_packetsLost = 0;
    int m_roundTripTime = 0;
};
