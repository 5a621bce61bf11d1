// Two screens for the brightness and the contrast of the phone's display and those of its button modules. Each step
// takes effect immediately; "Cancel" restores the stored level.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuScreen.h"

std::unique_ptr<MenuScreen> makeBrightnessOptions();
std::unique_ptr<MenuScreen> makeContrastOptions();
std::unique_ptr<MenuScreen> makeContrastProcedure();  // the same screen in the craft menu, with another title

bool hasAnyContrast();  // returns whether the phone or a module has an adjustable contrast
// Returns the brightness that the user has chosen or is previewing for the phone's display, from 0 (off) to 7, for
// GpioSetLcdBacklight(). It does not change when the backlight is off because the phone is idle. Returns a negative
// value if the options have not started yet. Thread-safe.
int chosenBacklight();
