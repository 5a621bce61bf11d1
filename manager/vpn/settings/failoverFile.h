// What the phone leaves behind when it restarts because its tunnel could not be mended: the next start logs the user in
// even if a server believes him to be there still.
#pragma once

#include <cstdint>

void SetRebootFailoverInfoInRAM(uint32_t virtualAddress);
bool takeRebootFailoverInfo();  // whether there was such a restart; only once
