// Keeps the phone's log of some weeks in flash, in the file "VPNLOG". A phone with a VPN appends to it before each
// restart.
//
// The file has a digest, the number of the newest slot, and a ring buffer of 500 slots of text. A slot can contain
// several records, separated by "<>". The slot after the newest one is empty.
#pragma once

#include <optional>
#include <string>

// Appends the events since the phone's start that are still in its log. Call only once, before a restart: each call
// appends all of them.
void StoreNVRAMVPNLog();

// Returns the file's content, including the digest, or std::nullopt if it is missing or corrupt. Deletes a corrupt
// file.
std::optional<std::string> LoadNVRAMVPNLog();
