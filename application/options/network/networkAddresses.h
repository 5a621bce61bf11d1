// The addresses of the phone and of its servers, as the phone's screens show them.
#pragma once

#include <map>
#include <string>

// Addresses that somebody has typed in the craft menu since the phone started, by the text id of their label. That menu
// shows them at once, though the phone uses them only after its next start.
using TypedAddresses = std::map<int, std::string>;

// `label` is the text id that names the address, such as TEXT_CALL_SERVER. An address in `typed` comes before the one
// in use. If the phone uses no such server now, the result is the first one of its list, which can also be a name.
// Empty, "0.0.0.0" or "::": there is no such address.
std::string shownAddress(int label, const TypedAddresses& typed = {});
