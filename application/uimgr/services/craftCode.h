// The codes that open the craft menu, whether they are typed during start-up or later.
#pragma once

#include <string_view>

enum class CraftDoor { none, local, vpn };

CraftDoor craftDoorOf(std::string_view code);
bool openCraftMenu(CraftDoor door);  // false: the menu is not part of this phone, or there is no door
