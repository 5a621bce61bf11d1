// LLDP frames: what a switch says about the phone's port, and what the phone says about itself.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "platform/network/link.h"
#include "platform/network/linkSocket.h"

constexpr MacAddress LLDP_GROUP{0x01, 0x80, 0xc2, 0x00, 0x00, 0x0e};

// What the phone is to do with its frames of one kind.
struct NetworkPolicy {
    int vlan = 0;  // 0: frames leave without a tag
    int priority = 0;
    int dscp = 0;
    bool operator==(const NetworkPolicy&) const = default;
};

struct LldpNeighbour {
    std::string id;   // tells one sender from another; not for people
    int seconds = 0;  // for which this holds; 0: the sender leaves
    std::string systemName;
    bool isEndpoint = false;  // a phone or a computer, which has no say in the phone's VLAN
    std::optional<NetworkPolicy> voice;
    std::optional<NetworkPolicy> voiceSignalling;
    std::optional<int> portVlan;  // of the frames without a tag
    bool operator==(const LldpNeighbour&) const = default;
};

// None for a frame that does not begin as every one has to. What does not fit into the frame is left out.
std::optional<LldpNeighbour> readLldpFrame(std::span<const uint8_t> frame);

struct LldpStation {
    MacAddress address{};
    uint32_t ipAddress = 0;  // 0: none yet
    int seconds = 0;         // for which this holds; 0: the phone leaves
    std::string name;
    std::string hardware, firmware, software, serialNumber, model;  // an empty one is left out
    LinkState link;
    NetworkPolicy voice;
    int power = 0;  // the most that it takes from the cable, in units of 10 mW; 0: not known, or none
};
std::vector<uint8_t> lldpFrame(const LldpStation& station);

// For the computer behind the phone: who the phone is, and the value with which that computer may sign on.
std::vector<uint8_t> lldpSignOnFrame(const LldpStation& station, const std::string& value);
