// The button modules beside a phone on a desk, each hanging on the one before. Any task may work them.
#pragma once

#include <vector>

#include "platform/desk/deskModule.h"

constexpr int MOST_DESK_MODULES = 4;  // one more than a phone takes

// Each answers false when there is no room or no such module. They count from 1.
bool plugModule(DeskModule::Kind kind, int need = 0);  // behind the last one
bool pullModule();                                     // the last one
bool pressModule(int module, int key);

std::vector<DeskModule::Face> moduleFaces();
unsigned moduleChanges();  // grows whenever a face may have changed
