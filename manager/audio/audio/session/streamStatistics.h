// Counts what a stream sends and receives, for the reports on call quality. It has no lock.
#pragma once

#include "manager/audio/audio/audioFormats.h"
#include "manager/audio/audio/session/packetSlot.h"
#include "platform/tasks/deadline.h"

struct AudioStats {
    uint32_t RTPFormat = 0;
    uint32_t RTPFrameSize = 0;  // bytes a packet
    uint32_t RTPFrameRate = 0;  // milliseconds a packet
    uint8_t RTPMediaEncryption = 0;

    uint32_t NumFramesSent = 0;  // packets
    uint32_t RTPSSrc = 0;
    uint32_t RTPTimeStamp = 0;  // of this moment
    uint32_t RTPPayloadType = 0;

    // Since the far end's source has last changed.
    uint32_t NumFramesReceived = 0;
    uint32_t RTPOctetsReceived = 0;  // of payload
    uint32_t RTPRemoteSSrc = 0;
    uint32_t RTPFirstSeqRec = 0;  // with the roll-overs in the upper half
    uint32_t RTPHighSeqRec = 0;
    uint32_t RTPSeqFallInstances = 0;  // late packets
    uint32_t RTPSeqJumpInstances = 0;  // gaps

    // Since they were last read.
    bool RTPSent = false;
    bool RTPReceived = false;
    uint32_t RTPLargestSeqFall = 0;
    uint32_t RTPLargestSeqJump = 0;
    uint32_t CurrentJitterBufferDelay = 0;  // milliseconds
    uint32_t InterarrivalJitter = 0;        // in timestamp units

    std::optional<PacketPosition> receivedUpTo;  // as the far end counts the roll-overs
};

class StreamStatistics {
public:
    StreamStatistics(const AudioFormat& format, uint8_t mediaEncryption);

    uint32_t countSent(const RtpHeader& header);                        // how many that makes
    bool countReceived(const RtpHeader& header, size_t payloadOctets);  // true: sound was left out, but no packet
    AudioStats read();

private:
    void beginSource(const RtpHeader& header);
    void countSequence(int64_t index);

    AudioStats m_stats;
    Deadline::Clock::time_point m_lastSent;
    RtpHeader m_lastReceived;
};
