// Messages to "tWBMonitor", the browser, in addition to those in application.h.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Opens a link that the user has chosen in a menu, without reloading it if it is the current page. The sender must also
// give the browser the focus. The link is the home page until the user chooses another one or logs off.
inline constexpr MessageKind<std::string> OPEN_URL{mtWEB, stOPENURL};
