// Brightness and contrast of the phone and its button modules. Every step shows at once; Cancel takes it back.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuScreen.h"
#include "platform/questions/question.h"

std::unique_ptr<MenuScreen> makeBrightnessOptions();
std::unique_ptr<MenuScreen> makeContrastOptions();

bool hasAnyContrast();     // the phone's display or a module's
int backlightOnDisplay();  // as the board counts it, stored or being tried out; below 0 before the options run. Any
                           // task.

// Modules count from 1.
inline Question<void(int level, int module)> modmgr_set_module_brightness{"modmgr_set_module_brightness"};
inline Question<void(int level, int module)> modmgr_set_contrast{"modmgr_set_contrast"};
