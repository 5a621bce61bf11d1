// Acts on the press of a module's key: tells the phone application, or begins to change labels.
#pragma once

#include <cstdint>

void takeModuleKey(int place, uint8_t key);  // `place`: the module's position in the chain, from 0; `key`: from 1
