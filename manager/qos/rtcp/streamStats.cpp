#include "manager/qos/rtcp/streamStats.h"

#include "manager/audio/audio/session/audioManager.h"

std::optional<StreamStats> takeStreamStats(uint32_t audioSession) {
    AudioStats stats;
    if (audioResultIsError(CAudioManager::instance().GetSessionStatistics(audioSession, stats)))
        return std::nullopt;
    StreamStats result{.ssrc = stats.RTPSSrc, .payloadType = static_cast<uint8_t>(stats.RTPPayloadType)};
    if (stats.RTPSent)
        result.sent = {stats.NumFramesSent, stats.NumFramesSent * stats.RTPFrameSize, stats.RTPTimeStamp};
    if (stats.RTPReceived)
        result.received = {.ssrc = stats.RTPRemoteSSrc,
                           .baseSequence = static_cast<uint16_t>(stats.RTPFirstSeqRec),
                           .highestSequence = static_cast<uint16_t>(stats.RTPHighSeqRec),
                           .packets = stats.NumFramesReceived,
                           .octets = stats.RTPOctetsReceived,
                           .jitter = stats.InterarrivalJitter,
                           .outOfOrderPackets = stats.RTPSeqFallInstances,
                           .sequenceGaps = stats.RTPSeqJumpInstances,
                           .maxReorderDistance = stats.RTPLargestSeqFall,
                           .longestGap = stats.RTPLargestSeqJump,
                           .jitterBufferDelay = stats.CurrentJitterBufferDelay,
                           .frameSize = static_cast<uint8_t>(stats.RTPFrameRate),
                           .mediaEncryption = stats.RTPMediaEncryption};
    return result;
}
