/*
 * Builds the application-defined RTCP packets that go with a report to the monitor: a summary,
 * statistics of the stream and, when due, its path. AddAppPackets() is meant to run once for each
 * report, because the report counter and the sent counts kept between calls decide what the next
 * report contains. Values that rarely change are thus left out of most reports.
 */
#include "manager/qos/rtcp/monitorPackets.h"

namespace {

constexpr char NAME[] = "-VL-";
enum Subtype { COUNTS = 1, COUNTS_AND_DELAY = 2, FULL_SUMMARY = 3, STREAM_STATISTICS = 4, PATH = 5 };
constexpr int REPEATS = 3;                // a changed value is sent this many times, since a report may be lost
constexpr int FULL_REPORT_INTERVAL = 10;  // unchanged values are sent again after this many reports

// Bit 0 is the most significant one of the map. The values carry no tags, so they must be written
// in ascending order of these numbers.
enum StatisticsBit {
    PACKETS = 0,
    OCTETS = 1,
    ROUND_TRIP = 2,
    BUFFER_DELAY = 3,
    LONGEST_GAP = 4,
    REORDER_DISTANCE = 5,
    RSVP_STATUS = 6,
    MAX_JITTER = 7,
    UNDERRUNS = 8,
    GAPS = 10,
    OUT_OF_ORDER = 11,
    FAR_END = 13,
    PAYLOAD_TYPE = 14,
    FRAME_SIZE = 15,
    TIME_TO_LIVE = 16,
    DSCP = 17,
    ENCRYPTION = 19,
};
enum PathBit { CALL_SERVER = 0, HOP_COUNT = 1, HOPS = 2 };

// The far end's SSRC, the bitmap, and the values in the order of their bits.
class MappedValues {
public:
    // Marks the bit and returns the writer for its value. PACKETS and OCTETS together give
    // 0xC0000000. A repeated call with the same bit just appends, as addPath() does for the hops.
    OctetWriter& at(int bit) {
        m_map |= uint32_t{1} << (31 - bit);
        return m_values;
    }
    std::vector<uint8_t> data(uint32_t farSsrc) const {
        return OctetWriter().u32(farSsrc).u32(m_map).append(m_values.view()).take();
    }

private:
    uint32_t m_map = 0;
    OctetWriter m_values;
};

// Limits the value rather than cutting off its upper bits: 300 becomes 255, not 44.
uint32_t atMostOneOctet(uint32_t value) {
    return std::min<uint32_t>(value, UINT8_MAX);
}

}  // namespace

void MonitorPackets::QosMetricValue::Set(uint32_t value) {
    // Setting the same value again keeps the count, so a steady value stops being recent after its
    // repeats.
    if (std::exchange(m_value, value) != value)
        m_timesSent = 0;
}

bool MonitorPackets::QosMetricValue::Recent() const {
    return m_value && m_timesSent < REPEATS;
}

void MonitorPackets::setRoute(std::vector<TracedHop> hops) {
    m_route = std::move(hops);
    // Starts afresh, so that a new route is sent even if it has as many hops as the old one.
    m_hopCount = {};
    m_hopCount.Set(m_route.size());
}

void MonitorPackets::AddAppPackets(const MonitoredCall& call, RTCPBuilder& builder) {
    // The last known SSRC remains for reports without reception statistics.
    if (call.stats.received)
        m_farSsrc = call.stats.received->ssrc;
    addSummary(call, builder);
    // Counted between the packets: the first summary sees 0, which makes it full, while the first
    // statistics see 1 and are full at 10, 20 and so on.
    m_reports++;
    addStreamStats(call, builder);
    addPath(call, builder);
}

void MonitorPackets::addSummary(const MonitoredCall& call, RTCPBuilder& builder) {
    const ReceivedStats received = call.stats.received.value_or(ReceivedStats{});
    const std::pair kind(call.stats.payloadType, call.rsvpStatus);
    // The exchange stands first because it must run for each report; behind another operand of the
    // `||` it could be skipped. After a full summary at report 0, the next is due at 10, or
    // earlier if the payload type or the RSVP status changes.
    const bool isFull = std::exchange(m_summarised, kind) != kind || m_reports == 0 ||
                        m_reports - m_lastFullSummary >= FULL_REPORT_INTERVAL;
    OctetWriter data;
    data.u32(received.packets).u32(received.octets);
    // The full layout is fixed and includes a round trip of 0, which a short summary leaves out.
    if (isFull || call.roundTripTime)
        data.u32(call.roundTripTime);
    if (isFull) {
        data.u32(call.callServer).u32(call.farEnd).u16(call.farRtcpPort).u8(kind.first).u8(kind.second);
        m_lastFullSummary = m_reports;
    }
    // The subtype tells the monitor which fields follow, so it must agree with the conditions
    // above.
    const Subtype subtype = isFull ? FULL_SUMMARY : call.roundTripTime ? COUNTS_AND_DELAY : COUNTS;
    builder.AddAppPacket(call.stats.ssrc, subtype, NAME, data.view());
}

// The phone does not measure the largest jitter, nor the time to live or the VLAN tag of received packets.
void MonitorPackets::addStreamStats(const MonitoredCall& call, RTCPBuilder& builder) {
    const ReceivedStats received = call.stats.received.value_or(ReceivedStats{});
    MappedValues values;
    values.at(PACKETS).u32(received.packets);
    values.at(OCTETS).u32(received.octets);
    // 0 counts as not measured, and its bit stays clear. The field has 16 bits, so longer times
    // are sent as 65535.
    if (call.roundTripTime)
        values.at(ROUND_TRIP).u16(std::min(call.roundTripTime, UINT16_MAX));
    values.at(BUFFER_DELAY).u16(received.jitterBufferDelay);
    values.at(LONGEST_GAP).u8(atMostOneOctet(received.longestGap));
    values.at(REORDER_DISTANCE).u8(atMostOneOctet(received.maxReorderDistance));
    values.at(RSVP_STATUS).u8(call.rsvpStatus);
    values.at(MAX_JITTER).u32(0);
    values.at(UNDERRUNS).u8(received.underruns);
    values.at(GAPS).u32(received.sequenceGaps);
    values.at(OUT_OF_ORDER).u32(received.outOfOrderPackets);

    const bool isFullReport = m_reports % FULL_REPORT_INTERVAL == 0;
    m_farEnd.Set(call.farEnd);
    // The address alone decides whether this is sent; the port goes with it under the same bit.
    if (isFullReport || m_farEnd.Recent())
        values.at(FAR_END).u32(m_farEnd.take()).u16(call.farRtcpPort);
    // Set() must come before Recent(), so that a changed value is sent in this very report.
    const auto addIfNew = [&](StatisticsBit bit, QosMetricValue& metric, uint32_t value, bool always) {
        metric.Set(value);
        if (always || metric.Recent())
            values.at(bit).u8(metric.take());
    };
    addIfNew(PAYLOAD_TYPE, m_payloadType, call.stats.payloadType, isFullReport);
    addIfNew(FRAME_SIZE, m_frameSize, received.frameSize, isFullReport);
    // With `always` false, this value and the two below are not repeated in full reports.
    addIfNew(TIME_TO_LIVE, m_timeToLive, 0, false);
    addIfNew(DSCP, m_dscp, call.stats.received ? call.dscp : 0, false);
    addIfNew(ENCRYPTION, m_encryption, received.mediaEncryption, false);
    builder.AddAppPacket(call.stats.ssrc, STREAM_STATISTICS, NAME, values.data(m_farSsrc));
}

void MonitorPackets::addPath(const MonitoredCall& call, RTCPBuilder& builder) {
    m_callServer.Set(call.callServer);
    // Once both values have had their repeats, the packet is left out until one of them changes.
    if (!m_callServer.Recent() && !m_hopCount.Recent())
        return;
    MappedValues values;
    values.at(CALL_SERVER).u32(m_callServer.take());
    if (m_hopCount.Recent()) {
        values.at(HOP_COUNT).u8(m_hopCount.take());
        // The hops share one bit, with six octets each. Three hops take 18 octets, and HOP_COUNT
        // before them tells where they end.
        for (const TracedHop& hop : m_route)
            values.at(HOPS).u32(hop.address).u16(hop.meanTime());
    }
    builder.AddAppPacket(call.stats.ssrc, PATH, NAME, values.data(m_farSsrc));
}
