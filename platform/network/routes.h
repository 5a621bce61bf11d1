// The routers and the name servers of this machine.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

// The routers of the interface's default routes, the preferred one first. They are IPv4 addresses, with the first octet
// in the highest byte.
std::vector<uint32_t> defaultRouters(const std::string& interface);
bool addDefaultRouter(const std::string& interface, uint32_t router);  // false with errno when it fails

// The name servers for the machine's other programs. The phone itself asks the servers of its settings.
std::vector<std::string> machineNameServers();
// Replaces them; on a desk machine those of the machine stay. `domain` is appended to names without a dot, and may be
// empty. False: the file cannot be written.
bool setMachineNameServers(const std::vector<std::string>& addresses, const std::string& domain);
