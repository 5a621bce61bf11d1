// The name by which the phone introduces itself to the switch and to the DHCP server: "phone-" and its MAC address.
#pragma once

#include <string>

std::string phoneHostName();
