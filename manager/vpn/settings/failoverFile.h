// Remembers that the phone has restarted because of a broken VPN tunnel. After such a restart the phone logs the user
// in even if the call server still counts the user as logged in.
#pragma once

#include <cstdint>

// Call it before the restart. Despite its name it writes a file on flash. `virtualAddress` is the phone's address
// inside the tunnel; it goes into the file, but the phone does not read it again.
void SetRebootFailoverInfoInRAM(uint32_t virtualAddress);
bool takeRebootFailoverInfo();  // true only at the first call after such a restart
