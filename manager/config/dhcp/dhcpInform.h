// DHCPINFORM: asks one DHCP server for its options only. For a phone that has its address from elsewhere, for example
// from a VPN gateway.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "platform/tasks/deadline.h"

struct DhcpInformation {
    // The texts of the two options with settings of the phone; empty if the server has not sent them.
    std::string siteOption;
    std::string vendorOption;  // option 43
    bool operator==(const DhcpInformation&) const = default;
};

// Waits for the answer until `end`. None: it has not come, the phone cannot ask, or the calling task is to end. The
// most significant byte of an address is its first octet. `siteOption` is the number of the site's option.
std::optional<DhcpInformation> requestDhcpInformation(uint32_t server, uint32_t ownAddress, int siteOption,
                                                      Deadline end);

// Reads a DHCP message. None unless it acknowledges this transaction. An option that is longer than the rest of the
// message is left out, with all that follows.
std::optional<DhcpInformation> readDhcpInformation(std::span<const uint8_t> message, uint32_t transaction,
                                                   int siteOption);
