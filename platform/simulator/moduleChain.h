// The simulated button modules of a phone on a PC, which form a chain. Thread-safe.
#pragma once

#include <vector>

#include "platform/simulator/simulatedModule.h"

constexpr int MAX_SIMULATED_MODULES = 4;  // one more than a phone supports, to test that case

// Adds a module to the end of the chain. `need` is its maximum power consumption, in units of 10 mW; 0: the default for
// its kind. Returns false if the chain is full.
bool plugModule(SimulatedModule::Kind kind, int need = 0);
bool pullModule();  // removes the last module; returns false if there is none
// Presses a key, 1 to 24 or SimulatedModule::LABEL_KEY. A module that is off ignores it. Modules are numbered from 1.
// Returns false if there is no such module.
bool pressModule(int module, int key);

std::vector<SimulatedModule::Face> moduleDisplays();  // what each module shows, in the order of the chain
unsigned moduleChanges();                             // increases whenever a module may show something else
