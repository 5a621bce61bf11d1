// What the phone has logged before it restarted, on flash: the file "VPNLOG", which keeps the runs of some weeks.
//
// It holds a digest, the number of the slot in use and 500 slots of text. A slot has room for several records, each
// marked with "<>"; the one behind it is empty and marks the end of the ring.
#pragma once

#include <optional>
#include <string>

void StoreNVRAMVPNLog();                       // adds the recent log of the black box
std::optional<std::string> LoadNVRAMVPNLog();  // the file as it is; none, and it is removed, when it is damaged
