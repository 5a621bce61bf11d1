// Messages to "tCraft", the menu of the local procedures, by which administrators set up the phone.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// These two do not open the menu. They choose what it shows when it next gets the display: all procedures, or only the
// one for the VPN. openCraftMenu() (craftCode.h) sends them, and then opens the menu.
inline constexpr MessageKind<> OPEN_LOCAL_PROCEDURES{mtCRAFTLOCAL};
inline constexpr MessageKind<> OPEN_VPN_PROCEDURES{mtCRAFTVPN};
// Another device has the phone's IP address: from now on the menu offers all procedures, whatever PROCSTAT says.
inline constexpr MessageKind<> ADDRESS_IS_TAKEN{mtDUPLICATEADDRESS};
