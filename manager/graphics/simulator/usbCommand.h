// "./bench usb" plugs a folder of the PC into the phone as a flash drive, or plugs in a mouse, or pulls either out. It
// can also make the power of the port fail.
#pragma once

#include <span>
#include <string>

#include "platform/simulator/simulatorSocket.h"

SimulatorReply serveUsb(std::span<const std::string> words);  // `words`: what follows "usb"
