// Acts on the press of a module's key: tells the phone application, or begins to change labels.
#pragma once

#include <cstdint>

// `place` is the module's position in the chain, from 0. `key` is 1 to 24, or 69 for the key that begins to change
// labels.
void takeModuleKey(int place, uint8_t key);
