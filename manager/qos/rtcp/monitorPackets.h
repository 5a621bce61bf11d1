// Each report to the RTCP monitor, a server of the site, ends with up to three APP packets with the name "-VL-": a
// summary, the statistics of the stream, and the route to the far end.
//
// To keep them short, most reports omit values that seldom change.
#pragma once

#include "manager/qos/diagnostics/traceroute.h"
#include "manager/qos/rtcp/rtcpPackets.h"
#include "manager/qos/rtcp/streamStats.h"

struct MonitoredCall {
    StreamStats stats;
    int roundTripTime = 0;    // milliseconds; 0: unknown
    uint32_t callServer = 0;  // IPv4, in host byte order; 0: none
    uint32_t farEnd = 0;      // IPv4, in host byte order; 0: none
    uint16_t farRtcpPort = 0;
    uint8_t rsvpStatus = 0;  // 0: no bandwidth is reserved; 1: RSVP is disabled
    uint8_t dscp = 0;
};

class MonitorPackets {
public:
    void setRoute(std::vector<TracedHop> hops);                           // call when the route to the far end is known
    void AddAppPackets(const MonitoredCall& call, RTCPBuilder& builder);  // call once for each report

private:
    // A value that is sent only a few times after each change.
    class QosMetricValue {
    public:
        void Set(uint32_t value);
        bool Recent() const;                                            // returns whether it should still be sent
        uint32_t take() { return m_timesSent++, m_value.value_or(0); }  // returns the value to send

    private:
        std::optional<uint32_t> m_value;
        int m_timesSent = 0;
    };

    void addSummary(const MonitoredCall& call, RTCPBuilder& builder);
    void addStreamStats(const MonitoredCall& call, RTCPBuilder& builder);
    void addPath(const MonitoredCall& call, RTCPBuilder& builder);

    int m_reports = 0;
    int m_lastFullSummary = 0;                 // the value of m_reports when the last full summary was sent
    std::pair<uint8_t, uint8_t> m_summarised;  // payload type and RSVP status of the last summary
    uint32_t m_farSsrc = 0;
    QosMetricValue m_farEnd, m_payloadType, m_frameSize, m_timeToLive, m_dscp, m_encryption, m_callServer, m_hopCount;
    std::vector<TracedHop> m_route;
};
