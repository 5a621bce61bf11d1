// Names in scripts and DHCP options that need more than to store the value in the setting of the same name.
#pragma once

#include <atomic>
#include <optional>
#include <string>

// Sets the value. True also when the phone ignores it on purpose, such as a VLAN while the network switch names one.
// False: the value is refused. None: nothing has been set, since `name` is no such name.
std::optional<bool> setSpecialVariable(const std::string& name, const std::string& value);

// VPNTTS. True: the call server may open connections to the phone even while the phone uses a VPN tunnel.
inline std::atomic<bool> vpnTts{false};
// True: a script or DHCP option has set HEADSYS. False: the phone sets it, to 1 in a call centre and to 0 elsewhere.
inline std::atomic<bool> headsysIsScripted{false};
