// Messages to "tInstrument", which keeps the quality metrics of the current call.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Values are numbers unless a comment says otherwise. Times are in milliseconds. priority, vlan, timeToLive and
// largestJitter are never set. Only calls that are reported to an RTCP monitor have hops, remoteAddress, callServer,
// dscp, rsvpStatus, payloadType, frameSize, octetsReceived and packetsReceived.
enum class Metric {
    roundTripTime = 2,
    jitter = 3,                   // in RTP timestamp units
    fractionLost = 4,             // of the packets to this phone since the last report, in 256ths
    fractionLostOrDiscarded = 6,  // equals fractionLost, since discarded packets are not counted
    priority = 7,                 // 802.1p priority, 0 to 7
    vlan = 8,
    timeToLive = 9,
    dscp = 10,              // the setting DSCPAUD
    hopCount = 11,          // of the route to the far end
    hopAddresses = 12,      // a list of IPv4 addresses; 0: no reply from this hop
    hopDelays = 13,         // a list, in the order of hopAddresses; 0: no reply
    networkQuality = 14,    // 1 to 5 (best); set by "tInstrument"
    jitterBufferSize = 15,  // always 0: it is not measured
    jitterBufferDelay = 16,
    remoteCodec = 17,               // a string that begins with "G711", "G722", "G726" or "G729"
    remoteSilenceSuppression = 18,  // 1: the far end sends nothing during silence
    packetizationDelay = 19,        // how old a packet's first sample is when the packet is sent
    mediaEncryption = 20,           // a MediaSuite; 0: none
    rsvpStatus = 21,                // 0: RSVP is enabled, but never used; 1: RSVP is disabled
    sequenceGaps = 22,              // gaps in the current stream's sequence numbers
    outOfOrderPackets = 23,         // late or duplicate packets in the current stream
    longestSequenceGap = 24,        // in packets, since the last report
    maxReorderDistance = 25,        // by how many packets the most delayed one was late, since the last report
    jitterBufferUnderruns = 26,     // always 0: they are not counted
    largestJitter = 27,
    octetsReceived = 28,
    packetsReceived = 29,
    remoteAddress = 30,  // a string: the far end's address and RTCP port
    payloadType = 31,    // of the packets that the phone sends
    frameSize = 32,      // milliseconds of audio in a packet
    callServer = 33,     // a string: its address
    packetsLost = 34,    // since the current stream began
};

struct MetricValue {
    Metric metric;
    int64_t number = 0;
    std::string text = {};
    std::vector<uint32_t> list = {};
};

// Put related values into one message, so that no reader sees only some of them.
inline constexpr MessageKind<std::vector<MetricValue>> UPDATE_METRICS{mtINSTRUMENT, stMETRICUPDATE};
// Clears these metrics, since a stream has begun or ended.
inline constexpr MessageKind<std::vector<Metric>> RESET_METRICS{mtINSTRUMENT, stMETRICRESET};
