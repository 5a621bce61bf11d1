// "./bench module" and "./bench power". `words` are those behind "module" or "power".
#pragma once

#include <span>

#include "platform/simulator/simulatorSocket.h"

// Plugs or pulls a button module, presses its keys, lists the modules, or draws them.
SimulatorReply serveModule(std::span<const std::string> words);
// Chooses the phone's power supply, or moves the switch on the back of the phone.
SimulatorReply servePower(std::span<const std::string> words);
