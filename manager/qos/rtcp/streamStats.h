// The statistics of a stream so far, as counted by the audio. A call that is resumed has a new stream.
#pragma once

#include <cstdint>
#include <optional>

struct SentStats {
    uint32_t packets = 0;
    uint32_t octets = 0;        // without the headers
    uint32_t rtpTimestamp = 0;  // for the current time
};

struct ReceivedStats {
    uint32_t ssrc = 0;          // the far end's SSRC; when it changes, all counts restart
    uint16_t baseSequence = 0;  // the sequence number of the first packet
    uint16_t highestSequence = 0;
    uint32_t packets = 0;
    uint32_t octets = 0;             // without the headers
    uint32_t discarded = 0;          // always 0, since it is not measured
    uint32_t jitter = 0;             // in units of the RTP timestamp
    uint32_t outOfOrderPackets = 0;  // late or duplicate packets
    uint32_t sequenceGaps = 0;       // how many gaps there are in the sequence numbers
    // By how many packets the most delayed one was late since the last call of takeStreamStats.
    uint32_t maxReorderDistance = 0;
    // The number of packets missing in the largest gap since the last call of takeStreamStats.
    uint32_t longestGap = 0;
    uint32_t jitterBufferSize = 0;   // always 0, since it is not measured
    uint32_t jitterBufferDelay = 0;  // milliseconds
    uint32_t underruns = 0;          // always 0, since it is not measured
    uint8_t frameSize = 0;           // milliseconds of audio in a packet
    uint8_t mediaEncryption = 0;     // a MediaSuite: 0 is none
};

struct StreamStats {
    uint32_t ssrc = 0;        // 0 until the first packet is sent
    uint8_t payloadType = 0;  // of the packets that the phone sends
    // Each is std::nullopt if no packet has passed in its direction since the last call of takeStreamStats.
    std::optional<SentStats> sent;
    std::optional<ReceivedStats> received;
};

// `audioSession` is a CAudioManager::SessionId. Returns std::nullopt if that session has ended.
std::optional<StreamStats> takeStreamStats(uint32_t audioSession);
