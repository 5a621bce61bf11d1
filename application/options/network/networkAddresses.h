// The addresses of the phone and of its servers, as the phone's screens show them.
#pragma once

#include <map>
#include <string>

// Addresses that somebody has typed at the phone since it started, by the text id of their label. The screens show them
// at once, though the phone uses them only after its next start.
using TypedAddresses = std::map<int, std::string>;

// `label` is the text id that names the address, such as TEXT_CALL_SERVER. For a server of which there are several, the
// result is the one in use. Empty: the address is not known.
std::string shownAddress(int label, const TypedAddresses& typed = {});
