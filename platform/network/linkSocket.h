// Ethernet frames, for the protocols below IP.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "platform/files/descriptor.h"

using MacAddress = std::array<uint8_t, 6>;

enum class EtherType : uint16_t { Arp = 0x0806, Eapol = 0x888e, Lldp = 0x88cc };
constexpr MacAddress EVERYBODY{0xff, 0xff, 0xff, 0xff, 0xff, 0xff};

// Takes the frames of one protocol on one interface: those to the interface's own address and to the group. Each read
// and write is a whole frame, from its destination address on. Empty with errno on failure, and on somebody's desk,
// where the phone has no business below IP.
Descriptor openLinkSocket(const std::string& interface, EtherType protocol, const MacAddress& group);

std::vector<uint8_t> linkFrame(const MacAddress& destination, const MacAddress& source, EtherType protocol,
                               std::span<const uint8_t> content);

// What a frame carries; empty when it is too short.
std::span<const uint8_t> linkFrameContent(std::span<const uint8_t> frame);
