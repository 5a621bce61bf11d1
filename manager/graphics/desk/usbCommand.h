// "./bench usb": plugs a folder in as a flash drive, or a mouse.
#pragma once

#include <span>
#include <string>

#include "platform/desk/deskDoor.h"

DeskAnswer serveUsb(std::span<const std::string> words);
