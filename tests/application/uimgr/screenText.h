// Returns the texts on the display, in the format of "./bench text".
#pragma once

#include "manager/graphics/simulator/benchCommands.h"

inline std::string screenText() {
    return serveSimulatorRequest({"text"}).content;
}
