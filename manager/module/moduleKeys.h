// Handles the keys of a button module: tells the phone application of the press. The key "Label" opens the list of
// labels instead; in a small office, it goes to the call server.
#pragma once

#include <cstdint>

// `place` is the module's position in the chain, from 0. `key` is 1 to 24, or 69 for "Label".
void takeModuleKey(int place, uint8_t key);
