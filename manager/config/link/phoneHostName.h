// Returns the phone's host name for the switch and the DHCP server: "phone-" and its MAC address, as in
// "phone-02000000002a".
#pragma once

#include <string>

std::string phoneHostName();
