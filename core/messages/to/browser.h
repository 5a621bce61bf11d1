// Messages to "tWBMonitor", the browser, beside those of application.h.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Loads the link that the user has chosen in a menu. The sender also brings the browser to the front. The link is the
// browser's home page until the user chooses another one or logs off.
inline constexpr MessageKind<std::string> OPEN_URL{mtWEB, stOPENURL};
