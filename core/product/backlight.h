// The backlight levels of each model.
#pragma once

#include "core/product/modelType.h"

// Returns the level for GpioSetLcdBacklight(). `brightness` is the user's choice from 1 to 5, as stored in
// NVBRIGHTNESS.
inline int backlightOf(int brightness) {
    constexpr int LOWEST_LEVEL = 3;
    if (eModelType == MODELTYPE_NOTSET)  // the conference model
        return brightness;
    // The display of the 5308 is readable without a backlight, so the lowest brightness switches it off.
    return eModelType == MODELTYPE5308 && brightness == 1 ? 0 : LOWEST_LEVEL + brightness - 1;
}
