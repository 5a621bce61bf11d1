// Counts what a stream sends and receives, for the reports on call quality. It has no lock.
#pragma once

#include "manager/audio/audio/audioFormats.h"
#include "manager/audio/audio/session/packetSlot.h"
#include "platform/tasks/deadline.h"

struct AudioStats {
    uint32_t RTPFormat = 0;          // AudioFormat::id
    uint32_t RTPFrameSize = 0;       // bytes in a packet, without the headers
    uint32_t RTPFrameRate = 0;       // milliseconds of sound in a packet
    uint8_t RTPMediaEncryption = 0;  // the MediaSuite of the packets received

    uint32_t NumFramesSent = 0;   // packets
    uint32_t RTPSSrc = 0;         // the phone's own source id
    uint32_t RTPTimeStamp = 0;    // of a packet that would be sent now
    uint32_t RTPPayloadType = 0;  // of the latest packet sent

    // These count from the last change of the far end's source id on.
    uint32_t NumFramesReceived = 0;  // packets
    uint32_t RTPOctetsReceived = 0;  // without the headers
    uint32_t RTPRemoteSSrc = 0;
    uint32_t RTPFirstSeqRec = 0;
    uint32_t RTPHighSeqRec = 0;        // the highest sequence number; its upper 16 bits count the roll-overs
    uint32_t RTPSeqFallInstances = 0;  // how many packets came late, or a second time
    uint32_t RTPSeqJumpInstances = 0;  // how many gaps there were

    // These tell what has happened since the last reading.
    bool RTPSent = false;
    bool RTPReceived = false;
    uint32_t RTPLargestSeqFall = 0;  // how far the most delayed packet's number was behind the expected one
    uint32_t RTPLargestSeqJump = 0;  // how many packets were missing in the largest gap

    // CAudioManager fills these in with the present values; here they stay 0.
    uint32_t CurrentJitterBufferDelay = 0;  // milliseconds
    uint32_t InterarrivalJitter = 0;        // as defined by RFC 3550, in units of the RTP timestamp

    // The latest packet received, for a session that resumes the stream. CAudioSession fills it in.
    std::optional<PacketPosition> receivedUpTo;
};

class StreamStatistics {
public:
    StreamStatistics(const AudioFormat& format, uint8_t mediaEncryption);

    uint32_t countSent(const RtpHeader& header);  // answers how many packets have been sent so far
    // True: this packet ends a pause in which the far end was silent and sent nothing. No packet is missing.
    bool countReceived(const RtpHeader& header, size_t payloadOctets);
    AudioStats read();  // the members that count from reading to reading then begin at 0 again

private:
    void beginSource(const RtpHeader& header);
    void countSequence(int64_t index);

    AudioStats m_stats;
    Deadline::Clock::time_point m_lastSent;
    RtpHeader m_lastReceived;
};
