// Handles the keys of a button module: tells the phone application of the press. The key "Label" opens the list of
// labels instead. With a small-office server, the phone only tells the server of that key.
#pragma once

#include <cstdint>

// `place` is the module's position in the chain, from 0. `key` is 1 to 24, or 69 for "Label".
void handleModuleKey(int place, uint8_t key);
