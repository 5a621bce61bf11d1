// Messages to "tAddrBk" from the parts of the contacts application.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> CONTACTS_CHANGED{mtCONTACTS};  // ContactBook has another list: show it
inline constexpr MessageKind<> NO_MATCH_NOTICE_OVER{1001};    // show the search line again in place of "No match found"
