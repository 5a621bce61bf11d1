// The chain of button modules beside a phone on a desk machine. Any task may call.
#pragma once

#include <vector>

#include "platform/desk/deskModule.h"

constexpr int MOST_DESK_MODULES = 4;  // one more than a phone can use, to try that case

// Each answers false when there is no room for another module, or no such module. Modules are numbered from 1.
bool plugModule(DeskModule::Kind kind, int need = 0);  // at the end of the chain; `need` as for DeskModule
bool pullModule();                                     // the last module
bool pressModule(int module, int key);

std::vector<DeskModule::Face> moduleFaces();
unsigned moduleChanges();  // this number grows whenever a module may show something else
