// "./bench permit" lists or changes which ways into the phone are open to developers.
#pragma once

#include <span>
#include <string>

#include "platform/desk/deskDoor.h"

// `words` are those after "permit". Without any, the answer is the list.
DeskAnswer servePermit(std::span<const std::string> words);
