// Keeps the phone's log of some weeks in the file "VPNLOG" on flash. A phone with a VPN adds to it before each restart.
//
// The file has a digest, the number of the newest slot, and 500 slots of text, which form a ring. A slot has room for
// several records: "<>" marks where the next one begins. The slot after the newest one is empty.
#pragma once

#include <optional>
#include <string>

// Adds the events since the phone's start, as far as its log still has them. Call it only once, before a restart: each
// call adds all of them.
void StoreNVRAMVPNLog();

// The file as it is, with its digest. None: it is missing, or it was damaged and is now removed.
std::optional<std::string> LoadNVRAMVPNLog();
