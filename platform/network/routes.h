// The routers and the name servers of this machine. Where host() may not change them, the functions answer true.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

// The routers of the interface's default routes, the preferred one first. They are IPv4 addresses, with the first octet
// in the highest byte.
std::vector<uint32_t> defaultRouters(const std::string& interface);
// The new router is preferred to the former ones. False with errno: it was not added, for example since it is there
// already.
bool addDefaultRouter(const std::string& interface, uint32_t router);

// The name servers for the machine's other programs. The phone itself asks the servers of its settings.
std::vector<std::string> machineNameServers();
// Replaces the machine's name servers. `domain` is that of NameServers (nameResolver.h). False: the file cannot be
// written.
bool setMachineNameServers(const std::vector<std::string>& addresses, const std::string& domain);
