// Reads the LLDP frames of a network switch, and writes those of the phone. All frames include their Ethernet header.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "platform/network/link.h"
#include "platform/network/linkSocket.h"

constexpr MacAddress LLDP_GROUP{0x01, 0x80, 0xc2, 0x00, 0x00, 0x0e};

// How the phone must mark its frames of one kind, for example those with speech.
struct NetworkPolicy {
    int vlan = 0;      // 0: no VLAN tag
    int priority = 0;  // 802.1p, 0 to 7
    int dscp = 0;
    bool operator==(const NetworkPolicy&) const = default;
};

// What the sender of a frame says.
struct LldpNeighbour {
    std::string id;  // identifies the sender; not readable
    int ttl = 0;     // how long this is valid; 0: the sender leaves the network
    std::string systemName;
    bool isEndpoint = false;  // true: the sender calls itself an endpoint, such as a phone. The phone does not obey it
    std::optional<NetworkPolicy> voice;            // for speech; none: the sender names no policy
    std::optional<NetworkPolicy> voiceSignalling;  // for the call server, in the VLAN of `voice`; none: as for speech
    std::optional<int> pvid;                       // the VLAN of frames without a tag
    bool operator==(const LldpNeighbour&) const = default;
};

// None: the frame does not begin as every LLDP frame must. A part that has been cut off is left out.
std::optional<LldpNeighbour> readLldpFrame(std::span<const uint8_t> frame);

// What the phone says about itself.
struct LldpLocalSystem {
    MacAddress address{};
    uint32_t ipAddress = 0;  // in host byte order; 0: none yet
    int ttl = 0;             // how long this is valid; 0: the phone leaves the network
    std::string name;
    std::string hardware, firmware, software, serialNumber, model;  // empty ones are left out
    LinkState link;
    NetworkPolicy voice;  // how the phone marks its frames with speech at present
    int power = 0;  // the most that it takes through the network cable, in units of 10 mW; 0: nothing, or not known
};
std::vector<uint8_t> buildLldpFrame(const LldpLocalSystem& local);

// A frame for the computer at the PC port: who the phone is, and the value that single sign-on needs.
std::vector<uint8_t> buildLldpSignOnFrame(const LldpLocalSystem& local, const std::string& value);
