// Names in scripts and DHCP options that need more than to store the value in the setting of the same name.
#pragma once

#include <atomic>
#include <optional>
#include <string>

// None: `name` is not one of these. False: the value is refused.
std::optional<bool> setSpecialVariable(const std::string& name, const std::string& value);

inline std::atomic<bool> vpnTts{false};             // VPNTTS: the call server may open connections through the tunnel
inline std::atomic<bool> headsysIsScripted{false};  // true: HEADSYS comes from the administrator, not the call server
