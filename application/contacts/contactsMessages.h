// Messages of the contacts' own parts to "tAddrBk".
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> CONTACTS_CHANGED{mtCONTACTS};
inline constexpr MessageKind<> NO_MATCH_TOLD{1001};
