// Messages to "tInstrument", which keeps the figures about the quality of the present call.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class Metric {
    roundTripTime = 2,  // in milliseconds, as all delays
    jitter = 3,
    fractionLost = 4,  // of the packets, in 256ths
    fractionLostOrDiscarded = 6,
    priority = 7,
    vlan = 8,
    timeToLive = 9,
    dscp = 10,
    hopCount = 11,
    hopAddresses = 12,
    hopDelays = 13,
    networkQuality = 14,  // 1 to 5, the best
    jitterBufferSize = 15,
    jitterBufferDelay = 16,
    remoteCodec = 17,  // a text that begins with "G711", "G722", "G726" or "G729"
    remoteSilenceSuppression = 18,
    packetizationDelay = 19,
    mediaEncryption = 20,
    rsvpStatus = 21,
    sequenceJumps = 22,
    sequenceFalls = 23,
    longestSequenceJump = 24,
    longestSequenceFall = 25,
    jitterBufferUnderruns = 26,
    largestJitter = 27,
    octetsReceived = 28,
    packetsReceived = 29,
    remoteAddress = 30,
    payloadType = 31,
    frameSize = 32,
    callServer = 33,
    packetsLost = 34,  // since the present stream has begun
};

struct MetricValue {
    Metric metric;
    int64_t number = 0;
    std::string text = {};
    std::vector<uint32_t> list = {};
};

// Values that belong together go into one message, so that no reader sees only some of them.
inline constexpr MessageKind<std::vector<MetricValue>> UPDATE_METRICS{mtINSTRUMENT, stMETRICUPDATE};
inline constexpr MessageKind<std::vector<Metric>> RESET_METRICS{mtINSTRUMENT, stMETRICRESET};
