// The addresses that the phone has and that it speaks to, as its screens show them.
#pragma once

#include <map>
#include <string>

// Entered at the phone since it started, by the text that names them: they stand in place of those in use.
using TypedAddresses = std::map<int, std::string>;

std::string shownAddress(int label, const TypedAddresses& typed = {});
