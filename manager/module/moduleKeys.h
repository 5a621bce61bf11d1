// What follows from a key of a module.
#pragma once

#include <cstdint>

void takeModuleKey(int place, uint8_t key);  // place: of the module in the chain, from 0
