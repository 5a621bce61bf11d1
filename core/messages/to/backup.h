// Messages to "tBackupRestore".
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> ABORT_TRANSFER{mtWEB, stABORTTRANSFER};
inline constexpr MessageKind<> BACK_UP_USER_DATA{mtBACKUP};
inline constexpr MessageKind<> CLOCK_FIRST_SET{mtCLOCKSET};  // the SNMP agent must start anew
