// Messages to "tCraft", the menu of the local procedures, by which administrators set up the phone.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// These choose what the menu shows when it next opens: the main menu, or only the procedure for the VPN.
// openCraftMenu() (craftCode.h) sends one of them, and then opens the menu.
inline constexpr MessageKind<> CHOOSE_WHOLE_CRAFT_MENU{mtCRAFTLOCAL};
inline constexpr MessageKind<> CHOOSE_VPN_PROCEDURE{mtCRAFTVPN};
// Another device has the phone's IP address: from now on the main menu offers all procedures, even if PROCSTAT allows
// only "VIEW".
inline constexpr MessageKind<> ADDRESS_IS_TAKEN{mtDUPLICATEADDRESS};
