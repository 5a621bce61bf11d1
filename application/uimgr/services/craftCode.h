// The codes that open the craft menu, with which a technician sets up the phone. They can be typed while the phone
// starts, and later (hiddenSequence.h).
#pragma once

#include <string_view>

enum class CraftAccess { none, wholeMenu, vpnProcedure };  // what a code opens

CraftAccess craftAccessOf(std::string_view code);  // `code`: the digits that were typed
bool openCraftMenu(CraftAccess door);              // false: the door is none, or the menu could not be told to open
