// Records that the phone restarts because of a broken VPN tunnel. After such a restart the phone logs the user in even
// if the user is still logged in at the call server.
#pragma once

#include <cstdint>

// Call before the restart. Writes a file to flash, not to RAM. `virtualAddress` is the phone's address inside the
// tunnel, which is stored in the file but not read again.
void SetRebootFailoverInfoInRAM(uint32_t virtualAddress);
bool takeRebootFailoverInfo();  // returns true only for the first call after such a restart
