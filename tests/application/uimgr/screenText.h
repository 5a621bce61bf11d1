// What can be read on the display, as ./bench text prints it.
#pragma once

#include "manager/graphics/desk/benchCommands.h"

inline std::string screenText() {
    return serveBench({"text"}).content;
}
