// Remembers over a restart that the phone restarts because of a broken tunnel. After such a restart the user is logged
// in even if the call server still counts the user as logged in.
#pragma once

#include <cstdint>

void SetRebootFailoverInfoInRAM(uint32_t virtualAddress);
bool takeRebootFailoverInfo();  // true once after such a restart
