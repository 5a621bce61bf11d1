/*
 * Keeps running counts in one AudioStats, which read() copies out. Each received packet is
 * compared with the highest index so far to find gaps and late packets, and with the packet before
 * it to find pauses. A new remote SSRC starts the receiving counts afresh.
 */
#include "manager/audio/audio/session/streamStatistics.h"

#include <algorithm>

StreamStatistics::StreamStatistics(const AudioFormat& format, uint8_t mediaEncryption) {
    m_stats.RTPFormat = format.id;
    m_stats.RTPFrameSize = format.bytesPerPacket();
    m_stats.RTPFrameRate = format.packetTimeMs;
    m_stats.RTPMediaEncryption = mediaEncryption;
}

uint32_t StreamStatistics::countSent(const RtpHeader& header) {
    m_lastSent = Deadline::Clock::now();
    m_stats.RTPSSrc = header.ssrc;
    m_stats.RTPTimeStamp = header.timestamp;
    m_stats.RTPPayloadType = header.payloadType;
    m_stats.RTPSent = true;
    return ++m_stats.NumFramesSent;
}

bool StreamStatistics::countReceived(const RtpHeader& header, size_t payloadOctets) {
    bool afterSilence = false;
    // The count is tested too, because a first packet with SSRC 0 would otherwise look like a
    // known source.
    if (m_stats.NumFramesReceived == 0 || header.ssrc != m_stats.RTPRemoteSSrc) {
        startSource(header);
    } else {
        countSequence(packetIndexNear(m_stats.RTPHighSeqRec, header.sequence));
        const int32_t ticksPerPacket = m_stats.RTPFrameRate * RTP_CLOCK_KHZ;
        // With 20 ms packets and a clock of 8 kHz, a step is 160 ticks. The next sequence number
        // with a timestamp 1600 ticks later means a pause, not a loss. The signed difference
        // survives a wrap of the timestamp.
        afterSilence = header.sequence == static_cast<uint16_t>(m_lastReceived.sequence + 1) &&
                       static_cast<int32_t>(header.timestamp - m_lastReceived.timestamp) > ticksPerPacket;
    }
    m_lastReceived = header;
    ++m_stats.NumFramesReceived;
    m_stats.RTPOctetsReceived += payloadOctets;
    m_stats.RTPReceived = true;
    return afterSilence;
}

void StreamStatistics::startSource(const RtpHeader& header) {
    m_stats.RTPRemoteSSrc = header.ssrc;
    m_stats.RTPFirstSeqRec = m_stats.RTPHighSeqRec = header.sequence;
    m_stats.NumFramesReceived = m_stats.RTPOctetsReceived = 0;
    m_stats.RTPSeqFallInstances = m_stats.RTPLargestSeqFall = 0;
    m_stats.RTPSeqJumpInstances = m_stats.RTPLargestSeqJump = 0;
}

void StreamStatistics::countSequence(int64_t index) {
    // After 100, packet 101 gives 0, 104 gives 3 missing packets, and a duplicate 100 gives -1, a
    // fall of 1.
    const int64_t ahead = index - m_stats.RTPHighSeqRec - 1;
    if (ahead < 0) {
        ++m_stats.RTPSeqFallInstances;
        m_stats.RTPLargestSeqFall = std::max<uint32_t>(m_stats.RTPLargestSeqFall, -ahead);
        return;
    }
    m_stats.RTPHighSeqRec = index;
    if (ahead > 0) {
        ++m_stats.RTPSeqJumpInstances;
        m_stats.RTPLargestSeqJump = std::max<uint32_t>(m_stats.RTPLargestSeqJump, ahead);
    }
}

AudioStats StreamStatistics::read() {
    AudioStats stats = m_stats;
    // Only the copy is moved on to the present, so repeated readings do not add up: 500 ms after
    // the last packet, 8 kHz adds 4000.
    if (stats.NumFramesSent > 0)
        stats.RTPTimeStamp += (Deadline::Clock::now() - m_lastSent) * RTP_CLOCK_KHZ / 1ms;
    m_stats.RTPSent = m_stats.RTPReceived = false;
    m_stats.RTPLargestSeqFall = m_stats.RTPLargestSeqJump = 0;
    return stats;
}
