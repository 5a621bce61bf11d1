// The chain of button modules beside a phone on a PC. Any task may call.
#pragma once

#include <vector>

#include "platform/simulator/simulatedModule.h"

constexpr int MAX_SIMULATED_MODULES = 4;  // one more than a phone can use, to try that case

// Puts a module at the end of the chain. `need` is the most power that it says it needs, in units of 10 mW; 0: the
// figure for its kind. False: the chain has no room for another module.
bool plugModule(SimulatedModule::Kind kind, int need = 0);
bool pullModule();  // removes the last module of the chain. False: there is none
// Presses a key, 1 to 24 or SimulatedModule::LABEL_KEY. A module that is off ignores it. Modules are numbered from 1.
// False: there is no such module.
bool pressModule(int module, int key);

std::vector<SimulatedModule::Face> moduleDisplays();  // what each module shows, in the order of the chain
unsigned moduleChanges();                             // this number grows whenever a module may show something else
