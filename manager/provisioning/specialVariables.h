// The names of scripts and DHCP options that are not simply a setting of the store.
#pragma once

#include <atomic>
#include <optional>
#include <string>

// None for any other name; else whether the value counts as set.
std::optional<bool> setOwnVariable(const std::string& name, const std::string& value);

inline std::atomic<bool> vpnTts{false};             // VPNTTS: the call server may open connections through the tunnel
inline std::atomic<bool> headsysIsScripted{false};  // HEADSYS comes from the administrator, not from the call server
