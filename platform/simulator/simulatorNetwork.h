// The network settings of a phone on a PC, from environment variables in place of a DHCP server.
#pragma once

#include <optional>
#include <string>

#include "platform/network/socketAddress.h"

// Returns the IPv4 address in PHONE_ADDRESS, such as 127.0.0.2. If each has an address of its own, several phones and
// servers can use the same ports on one machine. Returns std::nullopt if the variable has no IPv4 address, or if the
// phone sets its own address (Host::ownsNetwork).
std::optional<SocketAddress> simulatorAddress();

// Returns the site-specific DHCP option, which has settings for the phone: the call server in PHONE_SERVER, and the
// settings in PHONE_OPTION. Empty if neither variable is set, or if the phone sets its own address.
std::string simulatorSiteOption();
