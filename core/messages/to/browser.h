// Messages to "tWBMonitor", the browser, beside those of application.h.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Opens the link that the user has chosen in a menu, without loading it again if it is the present page. The sender
// also brings the browser to the front. The link is the home page until the user chooses another one or logs off.
inline constexpr MessageKind<std::string> OPEN_URL{mtWEB, stOPENURL};
