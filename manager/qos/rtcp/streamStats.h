// What the audio has counted of the packets of a stream so far. A call that is resumed has a new stream.
#pragma once

#include <cstdint>
#include <optional>

struct SentStats {
    uint32_t packets = 0;
    uint32_t octets = 0;        // without the headers
    uint32_t rtpTimestamp = 0;  // of this moment
};

struct ReceivedStats {
    uint32_t ssrc = 0;          // the far end's source id; when it changes, all counts begin anew
    uint16_t baseSequence = 0;  // the sequence number of the first packet
    uint16_t highestSequence = 0;
    uint32_t packets = 0;
    uint32_t octets = 0;         // without the headers
    uint32_t discarded = 0;      // always 0, since it is not measured
    uint32_t jitter = 0;         // in units of the RTP timestamp
    uint32_t sequenceFalls = 0;  // packets that came late, or a second time
    uint32_t sequenceJumps = 0;  // gaps
    // By how many packets the most delayed one was late, since the last call of takeStreamStats.
    uint32_t longestFall = 0;
    // How many packets were missing in the largest gap, since the last call of takeStreamStats.
    uint32_t longestJump = 0;
    uint32_t jitterBufferSize = 0;   // always 0, since it is not measured
    uint32_t jitterBufferDelay = 0;  // milliseconds
    uint32_t underruns = 0;          // always 0, since it is not measured
    uint8_t frameSize = 0;           // milliseconds of sound in a packet
    uint8_t mediaEncryption = 0;     // a MediaSuite: 0 is none
};

struct StreamStats {
    uint32_t ssrc = 0;        // 0 until the first packet is sent
    uint8_t payloadType = 0;  // of the packets that the phone sends
    // None: no packet has passed in this direction since the last call of takeStreamStats.
    std::optional<SentStats> sent;
    std::optional<ReceivedStats> received;
};

// `audioSession` is the audio manager's number for the stream. None when that stream has ended.
std::optional<StreamStats> takeStreamStats(uint32_t audioSession);
