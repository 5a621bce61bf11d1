// Parses the LLDP frames of a network switch, and builds those of the phone. All frames include their Ethernet header.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "platform/network/link.h"
#include "platform/network/linkSocket.h"

constexpr MacAddress LLDP_GROUP{0x01, 0x80, 0xc2, 0x00, 0x00, 0x0e};

// The VLAN and QoS marking of one kind of traffic, for example audio (LLDP-MED network policy).
struct NetworkPolicy {
    int vlan = 0;      // 0 for untagged frames
    int priority = 0;  // 802.1p, 0 to 7
    int dscp = 0;
    bool operator==(const NetworkPolicy&) const = default;
};

// The content of a received frame.
struct LldpNeighbour {
    std::string id;  // chassis and port ID, in binary
    int ttl = 0;     // in seconds; 0 if the sender is leaving the network
    std::string systemName;
    // True if the sender announces that it is an endpoint, such as a phone. The phone then ignores it.
    bool isEndpoint = false;
    std::optional<NetworkPolicy> voice;  // for audio; std::nullopt if not announced
    // For signalling, in the VLAN of `voice`; std::nullopt if it is the same as for audio.
    std::optional<NetworkPolicy> voiceSignalling;
    std::optional<int> pvid;  // the VLAN of untagged frames
    bool operator==(const LldpNeighbour&) const = default;
};

// Returns std::nullopt if the frame does not start with the mandatory TLVs. A truncated TLV is ignored.
std::optional<LldpNeighbour> readLldpFrame(std::span<const uint8_t> frame);

// What the phone announces about itself.
struct LldpLocalSystem {
    MacAddress address{};
    uint32_t ipAddress = 0;  // in host byte order; 0 if there is none yet
    int ttl = 0;             // in seconds; 0 if the phone is leaving the network
    std::string name;
    std::string hardware, firmware, software, serialNumber, model;  // empty ones are omitted
    LinkState link;
    NetworkPolicy voice;  // the current marking of audio
    // The maximum power over Ethernet, in units of 10 mW; 0 if there is none or it is unknown.
    int power = 0;
};
std::vector<uint8_t> buildLldpFrame(const LldpLocalSystem& local);

// Builds a frame for the computer at the PC port, with the phone's identity and the value for single sign-on.
std::vector<uint8_t> buildLldpSignOnFrame(const LldpLocalSystem& local, const std::string& value);
