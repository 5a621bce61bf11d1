// The APP packets "-VL-" that follow each report to the RTCP monitor: a summary, the stream's figures, and its path.
//
// They are kept short: what seldom changes goes only into the few reports after a change, and a bit map says what is
// there.
#pragma once

#include "manager/qos/diagnostics/traceroute.h"
#include "manager/qos/rtcp/rtcpPackets.h"
#include "manager/qos/rtcp/streamFigures.h"

struct MonitoredCall {
    StreamFigures figures;
    int roundTripTime = 0;
    uint32_t callServer = 0;
    uint32_t farEnd = 0;
    uint16_t farRtcpPort = 0;
    uint8_t rsvpStatus = 0;
    uint8_t dscp = 0;
};

class MonitorPackets {
public:
    void setRoute(std::vector<TracedHop> hops);
    void AddAppPackets(const MonitoredCall& call, RTCPBuilder& builder);

private:
    // A value, and how often it has been sent since it last changed.
    class QosMetricValue {
    public:
        void Set(uint32_t value);
        bool Recent() const;
        uint32_t take() { return m_timesSent++, m_value.value_or(0); }

    private:
        std::optional<uint32_t> m_value;
        int m_timesSent = 0;
    };

    void addSummary(const MonitoredCall& call, RTCPBuilder& builder);
    void addStreamFigures(const MonitoredCall& call, RTCPBuilder& builder);
    void addPath(const MonitoredCall& call, RTCPBuilder& builder);

    int m_reports = 0;
    int m_lastFullSummary = 0;
    std::pair<uint8_t, uint8_t> m_summarised;  // payload type and RSVP status
    uint32_t m_farSsrc = 0;
    QosMetricValue m_farEnd, m_payloadType, m_frameSize, m_timeToLive, m_dscp, m_encryption, m_callServer, m_hopCount;
    std::vector<TracedHop> m_route;
};
