// Counts the packets that a stream sends and receives, for the reports on call quality. Not thread-safe.
#pragma once

#include "manager/audio/audio/audioFormats.h"
#include "manager/audio/audio/session/packetSlot.h"
#include "platform/tasks/deadline.h"

struct AudioStats {
    uint32_t RTPFormat = 0;          // AudioFormat::id
    uint32_t RTPFrameSize = 0;       // bytes in the payload of a packet
    uint32_t RTPFrameRate = 0;       // milliseconds of audio in a packet
    uint8_t RTPMediaEncryption = 0;  // the MediaSuite of the packets received

    uint32_t NumFramesSent = 0;   // packets
    uint32_t RTPSSrc = 0;         // the phone's own SSRC
    uint32_t RTPTimeStamp = 0;    // of a packet that would be sent now
    uint32_t RTPPayloadType = 0;  // of the latest packet sent

    // These are reset when the far end's SSRC changes.
    uint32_t NumFramesReceived = 0;  // packets
    uint32_t RTPOctetsReceived = 0;  // without the headers
    uint32_t RTPRemoteSSrc = 0;
    uint32_t RTPFirstSeqRec = 0;
    uint32_t RTPHighSeqRec = 0;        // the highest sequence number; the upper 16 bits are the rollover count
    uint32_t RTPSeqFallInstances = 0;  // the number of late or duplicate packets
    uint32_t RTPSeqJumpInstances = 0;  // the number of gaps

    // These cover only the time since the last reading.
    bool RTPSent = false;
    bool RTPReceived = false;
    // How far the sequence number of the most delayed packet was behind the expected one.
    uint32_t RTPLargestSeqFall = 0;
    uint32_t RTPLargestSeqJump = 0;  // the number of packets missing in the largest gap

    // Filled in by CAudioManager with the current values; 0 here.
    uint32_t CurrentJitterBufferDelay = 0;  // milliseconds
    uint32_t InterarrivalJitter = 0;        // as defined by RFC 3550, in RTP timestamp units

    // The latest packet received, for a session that resumes the stream. Filled in by CAudioSession.
    std::optional<PacketPosition> receivedUpTo;
};

class StreamStatistics {
public:
    StreamStatistics(const AudioFormat& format, uint8_t mediaEncryption);

    uint32_t countSent(const RtpHeader& header);  // returns the number of packets sent so far
    // Returns true if this packet follows a pause in which the far end sent nothing because of silence suppression. No
    // packet is missing then.
    bool countReceived(const RtpHeader& header, size_t payloadOctets);
    AudioStats read();  // also resets the members that cover only the time since the last reading

private:
    void startSource(const RtpHeader& header);
    void countSequence(int64_t index);

    AudioStats m_stats;
    Deadline::Clock::time_point m_lastSent;
    RtpHeader m_lastReceived;
};
