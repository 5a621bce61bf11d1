// DHCPINFORM: a phone that has its address from elsewhere asks one server for the options alone.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "platform/tasks/deadline.h"

struct DhcpInformation {
    std::string siteOption, vendorOption;  // as in a NetLease
    bool operator==(const DhcpInformation&) const = default;
};

// Addresses as numbers with the first octet in the most significant byte. None when no answer comes in time.
std::optional<DhcpInformation> askForDhcpInformation(uint32_t server, uint32_t ownAddress, int siteOption,
                                                     Deadline end);

// None unless it is the acknowledgement of this transaction. An option that does not fit into it ends the message.
std::optional<DhcpInformation> readDhcpInformation(std::span<const uint8_t> message, uint32_t transaction,
                                                   int siteOption);
