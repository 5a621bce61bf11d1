// Brightness and contrast of the phone and its button modules. Every step shows at once; Cancel takes it back.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeBrightnessOptions();
std::unique_ptr<MenuScreen> makeContrastOptions();
std::unique_ptr<MenuScreen> makeContrastProcedure();  // the same in the craft menu

bool hasAnyContrast();     // the phone's display or a module's
int backlightOnDisplay();  // as the board counts it, stored or being tried out; below 0 before the options run. Any
                           // task.
