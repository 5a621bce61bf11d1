// How strongly a model lights its display.
#pragma once

#include "core/product/modelType.h"

// The level for GpioSetLcdBacklight() at a brightness from 1 to 5, as the user chooses it and NVBRIGHTNESS keeps it.
inline int backlightOf(int brightness) {
    constexpr int LOWEST_LEVEL = 3;
    if (eModelType == MODELTYPE_NOTSET)  // the conference model
        return brightness;
    // The display of the 5308 can be read without light. So the lowest brightness switches the light off there.
    return eModelType == MODELTYPE5308 && brightness == 1 ? 0 : LOWEST_LEVEL + brightness - 1;
}
