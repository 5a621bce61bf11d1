// Remembers over a restart that the phone restarts because of a broken tunnel. After such a restart the user is logged
// in even if the call server still counts the user as logged in.
#pragma once

#include <cstdint>

// Call it before the restart. Despite its name it writes a file on flash, with the phone's address inside the tunnel.
void SetRebootFailoverInfoInRAM(uint32_t virtualAddress);
bool takeRebootFailoverInfo();  // true at the first call after such a restart
