// Acts on the press of a module's key: tells the phone application. The key that begins to change labels opens the menu
// for that, or is reported to the call server of a small office.
#pragma once

#include <cstdint>

// `place` is the module's position in the chain, from 0. `key` is 1 to 24, or 69 for the key that begins to change
// labels.
void takeModuleKey(int place, uint8_t key);
