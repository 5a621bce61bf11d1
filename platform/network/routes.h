// Where packets leave this machine's network, and the name servers it asks.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

// The routers of the interface's default routes, the preferred one first. IPv4, the first octet in the most significant
// byte.
std::vector<uint32_t> defaultRouters(const std::string& interface);
bool addDefaultRouter(const std::string& interface, uint32_t router);

// Addresses as texts. Those of the machine, not necessarily of the phone.
std::vector<std::string> machineNameServers();
bool setMachineNameServers(const std::vector<std::string>& addresses, const std::string& domain);
