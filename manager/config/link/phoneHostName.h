// The name that the phone gives itself on the network: to the switch, and to the DHCP server.
#pragma once

#include <string>

std::string phoneHostName();
