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
constexpr MacAddress EVERYBODY{0xff, 0xff, 0xff, 0xff, 0xff, 0xff};  // the broadcast address

// A socket for the frames of one protocol on one interface. It receives those that are sent to the interface, to
// EVERYBODY or to `group`, which is EVERYBODY for a protocol without a multicast group. Each read and write is a whole
// frame, beginning with its destination address; a read waits for a frame. Empty with errno: the socket cannot be
// opened, as always on a developer's computer whose network the phone must not change.
Descriptor openLinkSocket(const std::string& interface, EtherType protocol, const MacAddress& group);

std::vector<uint8_t> linkFrame(const MacAddress& destination, const MacAddress& source, EtherType protocol,
                               std::span<const uint8_t> content);

// What follows the header of a frame: its content, and perhaps padding. Empty when the frame is too short.
std::span<const uint8_t> linkFrameContent(std::span<const uint8_t> frame);
