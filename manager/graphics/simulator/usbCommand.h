// The command "./bench usb". It plugs in a folder of the PC as a flash drive, or a mouse, and unplugs it again. It can
// also make the power of the port fail.
#pragma once

#include <span>
#include <string>

#include "platform/simulator/simulatorSocket.h"

SimulatorReply serveUsb(std::span<const std::string> words);  // `words` are the arguments
