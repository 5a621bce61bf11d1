// Messages to "tAddrBk" from the parts of the contacts application.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> CONTACTS_CHANGED{mtCONTACTS};  // ContactBook has another list: show it
inline constexpr MessageKind<> NO_MATCH_NOTICE_OVER{1001};    // the notice "No match found" has been shown long enough
