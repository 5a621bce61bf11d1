// "./bench permit" lists or changes which ways into the phone are open to developers.
#pragma once

#include <span>
#include <string>

#include "platform/desk/deskDoor.h"

DeskAnswer servePermit(std::span<const std::string> words);
