// The commands "./bench module" and "./bench power". `words` are their arguments.
#pragma once

#include <span>

#include "platform/simulator/simulatorSocket.h"

// Plugs in or removes a button module, presses its keys, lists the modules, or draws them.
SimulatorReply serveModule(std::span<const std::string> words);
// Selects the phone's power supply, or moves the switch on the back of the phone.
SimulatorReply servePower(std::span<const std::string> words);
