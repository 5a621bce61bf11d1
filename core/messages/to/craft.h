// Messages to "tCraft", the menu of the local procedures, by which administrators set up the phone.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> OPEN_LOCAL_PROCEDURES{mtCRAFTLOCAL};
inline constexpr MessageKind<> OPEN_VPN_PROCEDURES{mtCRAFTVPN};
inline constexpr MessageKind<> ADDRESS_IS_TAKEN{mtDUPLICATEADDRESS};  // another device has the phone's IP address
