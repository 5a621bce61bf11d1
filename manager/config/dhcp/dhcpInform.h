// Sends DHCPINFORM, which requests only options from a DHCP server, and no address. For a phone whose address comes
// from elsewhere, for example from a VPN gateway.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "platform/tasks/deadline.h"

struct DhcpInformation {
    // The texts of the two options that contain settings of the phone; empty if the server has not sent them.
    std::string siteOption;
    std::string vendorOption;  // option 43
    bool operator==(const DhcpInformation&) const = default;
};

// Retransmits the request until the server answers or `deadline` has passed. Returns std::nullopt if there is no
// answer, the request cannot be sent, or the calling task has been told to stop. Addresses are in host byte order.
// `siteOption` is the number of the site-specific option.
std::optional<DhcpInformation> requestDhcpInformation(uint32_t server, uint32_t ownAddress, int siteOption,
                                                      Deadline deadline);

// Parses a DHCP message. Returns std::nullopt unless it is a DHCPACK of this transaction. A truncated option is
// ignored, with all that follows it.
std::optional<DhcpInformation> readDhcpInformation(std::span<const uint8_t> message, uint32_t transaction,
                                                   int siteOption);
