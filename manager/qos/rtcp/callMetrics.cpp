/*
 * Turns the results of RTCP into lists of metrics and sends them to the instrument task.
 * Reception, round trip, monitored call and route are separate groups, each sent as one message
 * when its values are known. resetCallMetrics() names the metrics of all four groups, so a metric
 * added to one of them has to be added there too.
 */
#include "manager/qos/rtcp/callMetrics.h"

#include "core/messages/sendToTask.h"
#include "core/messages/to/instrument.h"
#include "core/net/ipv6Address.h"

using enum Metric;

namespace {

void publish(std::vector<MetricValue> values) {
    sendToTask(TASK_INSTRUMENT, UPDATE_METRICS, std::move(values));
}

}  // namespace

void publishReception(const ReceivedStats& received, const RTCPStack::BuiltReport& built) {
    // `built` must contain at least one reception block, since the fraction lost is read from the
    // first.
    publish({{fractionLostOrDiscarded, built.fractionLostOrDiscarded},
             {fractionLost, built.report.blocks.at(0).fractionLost},
             {packetsLost, built.packetsLost},
             {maxReorderDistance, received.maxReorderDistance},
             {longestSequenceGap, received.longestGap},
             {outOfOrderPackets, received.outOfOrderPackets},
             {sequenceGaps, received.sequenceGaps},
             {jitterBufferUnderruns, received.underruns},
             {jitterBufferSize, received.jitterBufferSize},
             {jitterBufferDelay, received.jitterBufferDelay},
             {jitter, received.jitter}});
}

void publishRoundTrip(int milliseconds) {
    publish({{roundTripTime, milliseconds}});
}

void publishMonitoredCall(const MonitoredCall& call) {
    // If nothing has been received yet, default statistics take the place of the missing ones, and
    // the addresses are still published.
    const ReceivedStats received = call.stats.received.value_or(ReceivedStats{});
    // A metric that is a text has 0 as its number. With port 5005, the text of remoteAddress ends
    // in ":5005".
    publish({{frameSize, received.frameSize},
             {dscp, call.dscp},
             {octetsReceived, received.octets},
             {packetsReceived, received.packets},
             {rsvpStatus, call.rsvpStatus},
             {payloadType, call.stats.payloadType},
             {remoteAddress, 0, ipv4Text(call.farEnd) + ":" + std::to_string(call.farRtcpPort)},
             {callServer, 0, ipv4Text(call.callServer)}});
}

void publishRoute(const std::vector<TracedHop>& hops) {
    // The two lists run in parallel: entry n of the delays belongs to entry n of the addresses.
    // For three hops, the number in both metrics and in hopCount is 3.
    MetricValue addresses{hopAddresses, std::ssize(hops)}, delays{hopDelays, std::ssize(hops)};
    for (const TracedHop& hop : hops) {
        addresses.list.push_back(hop.address);
        delays.list.push_back(hop.meanTime());
    }
    publish({{hopCount, std::ssize(hops)}, addresses, delays});
}

void resetCallMetrics() {
    // Sends the names of the metrics without values, unlike the messages above.
    sendToTask(TASK_INSTRUMENT, RESET_METRICS,
               {fractionLostOrDiscarded,
                roundTripTime,
                fractionLost,
                packetsLost,
                sequenceGaps,
                outOfOrderPackets,
                longestSequenceGap,
                maxReorderDistance,
                jitterBufferSize,
                jitterBufferDelay,
                jitterBufferUnderruns,
                octetsReceived,
                packetsReceived,
                rsvpStatus,
                remoteAddress,
                payloadType,
                frameSize,
                dscp,
                callServer,
                hopCount,
                hopAddresses,
                hopDelays,
                jitter});
}
