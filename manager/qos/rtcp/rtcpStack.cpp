#include "manager/qos/rtcp/rtcpStack.h"

using namespace std::chrono;

namespace {

using ReportDelay = duration<int64_t, std::ratio<1, 65536>>;

constexpr size_t MAX_SOURCES = 31;
constexpr int64_t ALL_LOST = 255;

// Unlike in NTP, the seconds count from 1970, and a microsecond is this many units of the fraction.
constexpr uint32_t FRACTION_PER_MICROSECOND = 4096;

SenderInfo stampOf(RtcpTime time) {
    const auto sinceEpoch = duration_cast<microseconds>(time.time_since_epoch());
    return {static_cast<uint32_t>(sinceEpoch / 1s),
            static_cast<uint32_t>((sinceEpoch % 1s).count() * FRACTION_PER_MICROSECOND)};
}

// The time between two values of SenderInfo::compactNtpTime.
microseconds between(uint32_t earlier, uint32_t later) {
    const auto fractionOf = [](uint32_t middle) {
        return microseconds(((middle & 0xFFFF) << 16) / FRACTION_PER_MICROSECOND);
    };
    return seconds(static_cast<int16_t>((later >> 16) - (earlier >> 16))) + fractionOf(later) - fractionOf(earlier);
}

uint32_t extendedSequence(uint32_t lastHighest, uint16_t sequence) {
    constexpr int WRAPPED = 32000;
    const bool newCycle = static_cast<uint16_t>(lastHighest) - sequence > WRAPPED;
    return ((lastHighest >> 16) + newCycle) << 16 | sequence;
}

int fractionOf(int64_t part, int64_t whole) {
    return whole > 0 ? static_cast<int>(std::clamp<int64_t>(part * 256 / whole, 0, ALL_LOST)) : 0;
}

}  // namespace

RTCPStack::Source* RTCPStack::sourceOf(uint32_t ssrc) {
    return m_sources.size() < MAX_SOURCES || m_sources.contains(ssrc) ? &m_sources[ssrc] : nullptr;
}

RTCPStack::BuiltReport RTCPStack::BuildReport(const StreamStats& stats, RtcpTime now) {
    m_ssrc = stats.ssrc;
    BuiltReport built{{.ssrc = m_ssrc}};
    if (const auto& sent = stats.sent) {
        const SenderInfo stamp = stampOf(now);
        built.report.sender = {stamp.ntpSeconds, stamp.ntpFraction, sent->rtpTimestamp, sent->packets, sent->octets};
    }
    if (!stats.received)
        return built;
    const ReceivedStats& stream = *stats.received;
    ReportBlock& block = built.report.blocks.emplace_back(
        ReportBlock{.ssrc = stream.ssrc, .highestSequence = stream.highestSequence, .jitter = stream.jitter});
    Source* source = sourceOf(stream.ssrc);
    if (!source)
        return built;

    if (!source->highestSequence)
        source->highestSequence = source->baseSequence = stream.baseSequence;
    source->highestSequence = block.highestSequence =
        extendedSequence(*source->highestSequence, stream.highestSequence);
    const int64_t expected = int64_t{block.highestSequence} - source->baseSequence + 1;
    const int64_t expectedSince = expected - std::exchange(source->expected, expected);
    const int64_t receivedSince = stream.packets - std::exchange(source->received, stream.packets);
    const int64_t discardedSince = stream.discarded - std::exchange(source->discarded, stream.discarded);
    const int64_t lostSince = std::max<int64_t>(expectedSince - receivedSince, 0);
    block.cumulativeLost = static_cast<int32_t>(expected - stream.packets);
    block.fractionLost = fractionOf(lostSince, expectedSince);
    built.packetsLost = m_packetsLost += static_cast<int>(lostSince);
    built.fractionLostOrDiscarded = fractionOf(lostSince + discardedSince, expectedSince);
    if (source->lastReport) {
        block.lastSenderReport = source->lastReport->first.compactNtpTime();
        block.delaySinceSenderReport = duration_cast<ReportDelay>(now - source->lastReport->second).count();
    }
    return built;
}

void RTCPStack::ProcessReports(const std::vector<RtcpReport>& reports, RtcpTime arrival) {
    for (const RtcpReport& report : reports) {
        if (Source* source = report.sender ? sourceOf(report.ssrc) : nullptr)
            source->lastReport = {*report.sender, arrival};
        for (const ReportBlock& block : report.blocks) {
            if (block.ssrc != m_ssrc || block.lastSenderReport == 0 || block.delaySinceSenderReport == 0)
                continue;
            const auto roundTrip = between(block.lastSenderReport, stampOf(arrival).compactNtpTime()) -
                                   ReportDelay(block.delaySinceSenderReport);
            m_roundTripTime = std::max<int64_t>(duration_cast<milliseconds>(roundTrip).count(), 0);
        }
    }
}
