// Each report to the RTCP monitor, a server of the site, ends with up to three packets of the type APP and the name
// "-VL-": a summary, the stream's figures, and the route to the far end.
//
// To keep them short, most reports leave out the values that seldom change.
#pragma once

#include "manager/qos/diagnostics/traceroute.h"
#include "manager/qos/rtcp/rtcpPackets.h"
#include "manager/qos/rtcp/streamStats.h"

struct MonitoredCall {
    StreamStats stats;
    int roundTripTime = 0;    // milliseconds; 0: not known
    uint32_t callServer = 0;  // an IPv4 address: 10.0.0.1 is 0x0A000001; 0: none
    uint32_t farEnd = 0;      // an IPv4 address; 0: none
    uint16_t farRtcpPort = 0;
    uint8_t rsvpStatus = 0;  // 0: no bandwidth is reserved; 1: the phone must not reserve any
    uint8_t dscp = 0;
};

class MonitorPackets {
public:
    void setRoute(std::vector<TracedHop> hops);                           // to the far end, once it is known
    void AddAppPackets(const MonitoredCall& call, RTCPBuilder& builder);  // once for each report

private:
    // A value that is sent only a few times after each change.
    class QosMetricValue {
    public:
        void Set(uint32_t value);
        bool Recent() const;                                            // it should still be sent
        uint32_t take() { return m_timesSent++, m_value.value_or(0); }  // the value, which the caller sends

    private:
        std::optional<uint32_t> m_value;
        int m_timesSent = 0;
    };

    void addSummary(const MonitoredCall& call, RTCPBuilder& builder);
    void addStreamStats(const MonitoredCall& call, RTCPBuilder& builder);
    void addPath(const MonitoredCall& call, RTCPBuilder& builder);

    int m_reports = 0;
    int m_lastFullSummary = 0;                 // m_reports when the summary last had all its values
    std::pair<uint8_t, uint8_t> m_summarised;  // payload type and RSVP status of the last summary
    uint32_t m_farSsrc = 0;
    QosMetricValue m_farEnd, m_payloadType, m_frameSize, m_timeToLive, m_dscp, m_encryption, m_callServer, m_hopCount;
    std::vector<TracedHop> m_route;
};
