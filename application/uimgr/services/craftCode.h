// The codes that open the craft menu, in which a technician sets up the phone. They can be typed during startup, and
// later after Mute (hiddenSequence.h).
#pragma once

#include <string_view>

enum class CraftAccess { none, wholeMenu, vpnProcedure };  // what a code opens

CraftAccess craftAccessOf(std::string_view code);  // `code` is the digits typed
bool openCraftMenu(CraftAccess access);  // returns false for CraftAccess::none, or if a message cannot be sent
