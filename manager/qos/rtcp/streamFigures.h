// What the audio has counted of a call's two streams, at one moment.
#pragma once

#include <cstdint>
#include <optional>

struct SentFigures {
    uint32_t packets = 0;
    uint32_t octets = 0;
    uint32_t rtpTimestamp = 0;
};

struct ReceivedFigures {
    uint32_t ssrc = 0;
    uint16_t baseSequence = 0;
    uint16_t highestSequence = 0;
    uint32_t packets = 0;
    uint32_t octets = 0;
    uint32_t discarded = 0;
    uint32_t jitter = 0;
    uint32_t sequenceFalls = 0;
    uint32_t sequenceJumps = 0;
    uint32_t longestFall = 0;  // since the last time, as the next
    uint32_t longestJump = 0;
    uint32_t jitterBufferSize = 0;
    uint32_t jitterBufferDelay = 0;
    uint32_t underruns = 0;
    uint8_t frameSize = 0;
    uint8_t mediaEncryption = 0;
};

struct StreamFigures {
    uint32_t ssrc = 0;  // 0 until the first packet is sent
    uint8_t payloadType = 0;
    // Each only if packets have passed since the last time.
    std::optional<SentFigures> sent;
    std::optional<ReceivedFigures> received;
};

std::optional<StreamFigures> takeStreamFigures(uint32_t audioSession);
