// The addresses of the phone and its servers, as shown on the phone's screens.
#pragma once

#include <map>
#include <string>

// Addresses that have been typed in the craft menu since the phone started, by the text id of their label. That menu
// shows them immediately, but they take effect only after a restart.
using TypedAddresses = std::map<int, std::string>;

// Returns the address for a label, which is a text id such as TEXT_CALL_SERVER. An address in `typed` overrides the one
// in use. If the phone currently uses no such server, returns the first one on its list, which can also be a host name.
// Returns an empty string, "0.0.0.0" or "::" if there is no such address.
std::string shownAddress(int label, const TypedAddresses& typed = {});
