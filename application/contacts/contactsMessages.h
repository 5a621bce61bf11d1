// Messages to "tAddrBk" from within the contacts application.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> CONTACTS_CHANGED{mtCONTACTS};  // ContactBook has a new list: show it
inline constexpr MessageKind<> NO_MATCH_NOTICE_OVER{1001};    // show the search line again instead of "No match found"
