// The network settings of a phone on a PC. They come from environment variables in place of a DHCP server.
#pragma once

#include <optional>
#include <string>

#include "platform/network/socketAddress.h"

// The IPv4 address that PHONE_ADDRESS gives to this phone alone, such as 127.0.0.2. With an address each, several
// phones and servers can use the same ports on one machine. None: the variable holds no IPv4 address, or the phone sets
// its own address (Host::ownsNetwork).
std::optional<SocketAddress> simulatorAddress();

// The site option of DHCP, which sets settings of the phone: the call server of PHONE_SERVER, and the settings of
// PHONE_OPTION. Empty without these variables, and when the phone sets its own address.
std::string simulatorSiteOption();
