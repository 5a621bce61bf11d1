// Returns the texts on the display, as "./bench text" prints them.
#pragma once

#include "manager/graphics/desk/benchCommands.h"

inline std::string screenText() {
    return serveBench({"text"}).content;
}
