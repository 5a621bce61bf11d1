// The default routers and the name servers of the operating system. If the phone may not change them, since it runs on
// a PC (host.h), the functions that do so have no effect and return true.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Returns the routers of the interface's default routes, the preferred one first. They are IPv4 addresses in host byte
// order.
std::vector<uint32_t> defaultRouters(const std::string& interface);
// The new router is preferred to the existing ones. Returns false with errno if it was not added, for example because
// it already exists.
bool addDefaultRouter(const std::string& interface, uint32_t router);

// The name servers in "/etc/resolv.conf", which other programs use. This program uses nameResolver.h instead.
std::vector<std::string> machineNameServers();
// Replaces the name servers in "/etc/resolv.conf". `domain` is the same as in NameServers (nameResolver.h). Returns
// false if the file cannot be written.
bool setMachineNameServers(const std::vector<std::string>& addresses, const std::string& domain);
