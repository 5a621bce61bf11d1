// Messages to "tWBMonitor", the browser. It also gets those of application.h.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// The user has chosen this link in a menu. It also becomes the browser's home page, until the user logs off.
inline constexpr MessageKind<std::string> OPEN_URL{mtWEB, stOPENURL};
