// The name by which the phone introduces itself to the switch and to the DHCP server: "phone-" and its MAC address, as
// in "phone-02000000002a".
#pragma once

#include <string>

std::string phoneHostName();
