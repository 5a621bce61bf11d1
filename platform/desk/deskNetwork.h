// What a DHCP server would tell the phone, and on a desk its user does.
#pragma once

#include <optional>
#include <string>

#include "platform/network/socketAddress.h"

// PHONE_ADDRESS: one of the machine's IPv4 addresses, on the loopback any, that this phone has to itself. With one
// each, phones and servers on one machine can all have the ports that they expect. None where the phone owns the
// network.
std::optional<SocketAddress> deskAddress();

// The text of the site option: the call server that PHONE_SERVER names, and the settings in PHONE_OPTION.
std::string deskSiteOption();
