// Keeps the phone's log of some weeks in the file "VPNLOG" on flash. The phone adds to it before each restart.
//
// The file has a digest, the number of the slot in use, and 500 slots of text, which form a ring. A slot has room for
// several records, each marked with "<>". The slot behind the newest one is empty and marks the end of the ring.
#pragma once

#include <optional>
#include <string>

void StoreNVRAMVPNLog();                       // adds the newest lines of the black-box log
std::optional<std::string> LoadNVRAMVPNLog();  // the whole file; none: it was damaged, and has been removed
