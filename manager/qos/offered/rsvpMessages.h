// The messages of RSVP (RFC 2205) with the objects of Integrated Services (RFC 2210), for IPv4.
#pragma once

#include <optional>
#include <vector>

#include "platform/octets/octetReader.h"

enum class RsvpType : uint8_t { Path = 1, Resv, PathErr, ResvErr, PathTear, ResvTear, ResvConf };

struct RsvpEndpoint {
    uint32_t address = 0;
    uint16_t port = 0;
    bool operator==(const RsvpEndpoint&) const = default;
};

// The traffic of a stream, in octets and octets per second.
struct TrafficSpec {
    float rate = 0, bucket = 0, peakRate = 0;
    uint32_t smallestPacket = 0, largestPacket = 0;
};
TrafficSpec trafficOfFormat(uint32_t audioFormat);  // for an AudioFormat::id; zeros if it is unknown

// The state of one reservation. The phone's messages are composed from it, and received ones are parsed into it. The
// fields are those of the objects in the two RFCs.
struct RsvpRecord {
    RsvpEndpoint session;  // the destination of the stream
    uint32_t ownAddress = 0;
    uint32_t previousHop = 0, interfaceHandle = 0;
    uint32_t refreshMilliseconds = 0;
    uint32_t style = 0;
    RsvpEndpoint sender, filter;  // of SENDER_TEMPLATE and FILTER_SPEC
    TrafficSpec traffic, flow;    // of SENDER_TSPEC and FLOWSPEC
    float guaranteedRate = 0;
    uint32_t slack = 0;
    uint32_t confirmTo = 0;
    bool confirmationRequested = false;  // by the last message parsed

    // The path's properties, as reported by the routers.
    bool isBroken = false;
    uint32_t hops = 0, latency = 0, mtu = 0;
    float bandwidth = 0;
    bool guaranteed = false, controlledLoad = false;  // the services that the path offers, or that a FLOWSPEC requests
};

// Never call composeRsvp() or travelsToReceiver() with ResvErr: the phone does not send it.
std::vector<uint8_t> composeRsvp(RsvpType type, const RsvpRecord& record);
// Returns true if the message is sent to the receiver of the stream, with the IP option Router Alert, and false if it
// is sent to the previous hop.
bool travelsToReceiver(RsvpType type);

struct RsvpMessage {
    RsvpType type;
    RsvpEndpoint session;
    OctetView objects;  // the objects after SESSION; a view into the datagram
};
// Returns std::nullopt if the message is malformed, or its type is unknown.
std::optional<RsvpMessage> ParsePacket(OctetView ipDatagram);
// Stops at the first malformed object. The objects of a Path message also set `filter` and `flow`, for the Resv message
// that answers it.
void ParseObjects(OctetView objects, RsvpRecord& record);
