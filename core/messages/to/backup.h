// Messages to "tBackupRestore".
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> ABORT_TRANSFER{mtWEB, stABORTTRANSFER};
