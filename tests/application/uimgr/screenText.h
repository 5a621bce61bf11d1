// Returns the texts on the display, as "./bench text" prints them.
#pragma once

#include "manager/graphics/simulator/benchCommands.h"

inline std::string screenText() {
    return serveSimulatorRequest({"text"}).content;
}
