// Names in scripts and DHCP options that need more than to store the value in the setting of the same name.
#pragma once

#include <atomic>
#include <optional>
#include <string>

// Sets the value. True also when the phone ignores it on purpose, such as a VLAN while the network switch names one.
// False: the value is refused. None: `name` is an ordinary setting.
std::optional<bool> setSpecialVariable(const std::string& name, const std::string& value);

inline std::atomic<bool> vpnTts{false};             // VPNTTS: the call server may open connections through the tunnel
inline std::atomic<bool> headsysIsScripted{false};  // true: HEADSYS comes from the administrator, not the call server
