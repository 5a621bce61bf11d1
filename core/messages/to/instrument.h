// Messages to "tInstrument", which keeps the figures about the quality of the present call.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// A value is a number, if no comment says otherwise. Times are in milliseconds. Nothing sets priority, vlan, timeToLive
// and largestJitter. Only calls that are reported to an RTCP monitor have hops, addresses, dscp, rsvpStatus,
// payloadType, frameSize, octetsReceived and packetsReceived.
enum class Metric {
    roundTripTime = 2,
    jitter = 3,                   // in units of the RTP timestamp
    fractionLost = 4,             // of the packets for this phone since the last report, in 256ths
    fractionLostOrDiscarded = 6,  // equals fractionLost, since discarded packets are not counted
    priority = 7,                 // of the frames on a VLAN, 0 to 7
    vlan = 8,
    timeToLive = 9,
    dscp = 10,              // the priority that the phone asks routers for: the setting DSCPAUD
    hopCount = 11,          // of the route to the other party
    hopAddresses = 12,      // a list of IPv4 addresses; 0: this hop has not answered
    hopDelays = 13,         // a list, one for each of hopAddresses; 0: no answer
    networkQuality = 14,    // 1 to 5, the best; "tInstrument" sets it
    jitterBufferSize = 15,  // always 0: it is not measured
    jitterBufferDelay = 16,
    remoteCodec = 17,               // a text that begins with "G711", "G722", "G726" or "G729"
    remoteSilenceSuppression = 18,  // 1: the other party sends nothing while it is silent
    packetizationDelay = 19,        // how old a packet's first sample is when the packet is sent
    mediaEncryption = 20,           // a MediaSuite; 0: none
    rsvpStatus = 21,                // 0: the phone reserves no bandwidth; 1: it is not allowed to
    sequenceJumps = 22,             // gaps of missing packets in the present stream
    sequenceFalls = 23,             // packets in the present stream that came late, or a second time
    longestSequenceJump = 24,       // in packets, since the last report
    longestSequenceFall = 25,       // by how many packets the most delayed one was late, since the last report
    jitterBufferUnderruns = 26,     // always 0: they are not counted
    largestJitter = 27,
    octetsReceived = 28,
    packetsReceived = 29,
    remoteAddress = 30,  // a text with the other party's address and RTCP port
    payloadType = 31,    // of the packets that the phone sends
    frameSize = 32,      // how many milliseconds of sound a packet has
    callServer = 33,     // a text with the address
    packetsLost = 34,    // since the present stream has begun
};

struct MetricValue {
    Metric metric;
    int64_t number = 0;
    std::string text = {};
    std::vector<uint32_t> list = {};
};

// Values that belong together go into one message, so that no reader sees only some of them.
inline constexpr MessageKind<std::vector<MetricValue>> UPDATE_METRICS{mtINSTRUMENT, stMETRICUPDATE};
// Forgets the values of these metrics: a stream has begun or ended.
inline constexpr MessageKind<std::vector<Metric>> RESET_METRICS{mtINSTRUMENT, stMETRICRESET};
