// The commands of ./bench for the button modules and the phone's power.
#pragma once

#include <span>

#include "platform/desk/deskDoor.h"

DeskAnswer moveModule(std::span<const std::string> words);
DeskAnswer movePower(std::span<const std::string> words);
