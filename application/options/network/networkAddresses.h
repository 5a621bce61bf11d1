// The addresses of the phone and of its servers, as the phone's screens show them.
#pragma once

#include <map>
#include <string>

// Addresses that somebody has typed at the phone since it started, by the text id of their label. They are shown in
// place of the addresses that the phone uses until its next start.
using TypedAddresses = std::map<int, std::string>;

// `label` is the text id that names the address, such as TEXT_CALL_SERVER.
std::string shownAddress(int label, const TypedAddresses& typed = {});
