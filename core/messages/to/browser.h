// Messages to "tWBMonitor", the browser. It also gets those of application.h.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<std::string> OPEN_URL{mtWEB, stOPENURL};
