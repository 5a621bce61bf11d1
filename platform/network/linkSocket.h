// Sends and receives Ethernet frames, for protocols below IP.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "platform/files/descriptor.h"

using MacAddress = std::array<uint8_t, 6>;

enum class EtherType : uint16_t { Arp = 0x0806, Eapol = 0x888e, Lldp = 0x88cc };
constexpr MacAddress BROADCAST{0xff, 0xff, 0xff, 0xff, 0xff, 0xff};  // the broadcast address

// Opens a socket for the frames of one protocol on one interface. It receives frames to the interface, to BROADCAST and
// to `group`, which is BROADCAST for a protocol without a multicast group. Each read and write is a whole frame,
// beginning with its destination address. read() blocks. Returns an empty descriptor with errno on failure, and always
// if the phone does not own the network (host.h).
Descriptor openLinkSocket(const std::string& interface, EtherType protocol, const MacAddress& group);

std::vector<uint8_t> linkFrame(const MacAddress& destination, const MacAddress& source, EtherType protocol,
                               std::span<const uint8_t> content);

// Returns the payload of a frame, perhaps with padding, or an empty span if the frame is too short.
std::span<const uint8_t> linkFrameContent(std::span<const uint8_t> frame);
