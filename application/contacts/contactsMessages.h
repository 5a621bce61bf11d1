// What the parts of the contacts tell their own task.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> CONTACTS_CHANGED{mtCONTACTS};
inline constexpr MessageKind<> NO_MATCH_TOLD{mtTIMENOTIFY, stPHONETIMER};
