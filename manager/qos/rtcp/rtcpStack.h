// The arithmetic of RTCP for one call: from what the audio has counted and the far end has reported come loss, the
// round-trip time and the phone's own reports. It knows neither sockets nor clocks.
#pragma once

#include <chrono>
#include <map>

#include "manager/qos/rtcp/rtcpPackets.h"
#include "manager/qos/rtcp/streamFigures.h"

using RtcpTime = std::chrono::system_clock::time_point;

class RTCPStack {
public:
    struct Made {
        RtcpReport report;
        int fractionLostOrDiscarded = 0;  // in 256ths, since the last report
        int packetsLost = 0;              // since the first one
    };
    Made BuildReport(const StreamFigures& figures, RtcpTime now);

    void ProcessReports(const std::vector<RtcpReport>& reports, RtcpTime arrival);

    uint32_t ssrc() const { return m_ssrc; }
    int roundTripTime() const { return m_roundTripTime; }  // milliseconds; 0: not known

private:
    struct Source {
        std::optional<std::pair<SenderInfo, RtcpTime>> lastReport;  // with its arrival
        std::optional<uint32_t> highestSequence;                    // with the cycles before it
        uint16_t baseSequence = 0;
        int64_t expected = 0, received = 0, discarded = 0;  // at the phone's last report
    };

    Source* sourceOf(uint32_t ssrc);  // null when there are too many

    std::map<uint32_t, Source> m_sources;
    uint32_t m_ssrc = 0;
    int m_packetsLost = 0;
    int m_roundTripTime = 0;
};
