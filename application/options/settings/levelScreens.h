// Two screens for the brightness and the contrast of the phone's display and those of its button modules. Each step
// takes effect at once; "Cancel" brings the stored level back.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeBrightnessOptions();
std::unique_ptr<MenuScreen> makeContrastOptions();
std::unique_ptr<MenuScreen> makeContrastProcedure();  // the same screen in the craft menu, with another title

bool hasAnyContrast();  // true: the contrast of the phone or of a module can be changed
// The brightness that the user has chosen for the phone's display or is trying out, from 0 (no light) to 7, as
// GpioSetLcdBacklight() takes it. It does not change when the light goes off because nobody uses the phone. Below 0:
// the options have not started yet. Any task may call.
int chosenBacklight();
