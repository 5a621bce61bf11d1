// Names in scripts and DHCP options that need more than storing the value in the setting of the same name.
#pragma once

#include <atomic>
#include <optional>
#include <string>

// Sets the value. Returns false if the value is rejected, and std::nullopt if `name` is not a special variable. Also
// returns true if the phone ignores the value on purpose, such as a VLAN while the network switch announces one.
std::optional<bool> setSpecialVariable(const std::string& name, const std::string& value);

// VPNTTS: true if the call server may open connections to the phone while the phone uses a VPN tunnel.
inline std::atomic<bool> vpnTts{false};
// True if a script or DHCP option has set HEADSYS. Otherwise the phone sets it to 1 in a call centre, and to 0
// elsewhere.
inline std::atomic<bool> headsysIsScripted{false};
