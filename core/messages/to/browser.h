// Messages to "tWBMonitor", besides those of every application.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<std::string> OPEN_URL{mtWEB, stOPENURL};
