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

// Octets, and octets a second.
struct TrafficSpec {
    float rate = 0, bucket = 0, peakRate = 0;
    uint32_t smallestPacket = 0, largestPacket = 0;
};
TrafficSpec trafficOfFormat(uint32_t audioFormat);  // zeros for an unknown one

// What the messages of one reservation are made from, and what those that arrive are read into.
struct RsvpRecord {
    RsvpEndpoint session;  // the receiver of the stream
    uint32_t ownAddress = 0;
    uint32_t previousHop = 0, interfaceHandle = 0;
    uint32_t refreshMilliseconds = 0;
    uint32_t style = 0;
    RsvpEndpoint sender, filter;
    TrafficSpec traffic, flow;
    float guaranteedRate = 0;
    uint32_t slack = 0;
    uint32_t confirmTo = 0;
    bool confirmationRequested = false;

    // Of the path.
    bool isBroken = false;
    uint32_t hops = 0, latency = 0, mtu = 0;
    float bandwidth = 0;
    bool guaranteed = false, controlledLoad = false;
};

std::vector<uint8_t> composeRsvp(RsvpType type, const RsvpRecord& record);  // never ResvErr
bool travelsToReceiver(RsvpType type);  // with Router Alert; the others go back to the previous hop

struct RsvpMessage {
    RsvpType type;
    RsvpEndpoint session;
    OctetView objects;  // behind the session's, in the datagram
};
std::optional<RsvpMessage> ParsePacket(OctetView ipDatagram);  // none for one that is damaged
void ParseObjects(OctetView objects, RsvpRecord& record);      // up to the first that is damaged
