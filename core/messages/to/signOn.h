// Messages to "tAutoLoginReceive", through which the computer behind the phone logs its user in. On a phone without
// that service they go nowhere.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class SignOnNews {
    registered,  // anew, not by a keep-alive
    rejected,
    unregistered,
    locked,
    unlocked,
    computerGone,
    usbLoginBegun,  // no computer is served until it has ended
    usbLoginEnded,
};
inline constexpr MessageKind<SignOnNews> SIGN_ON_NEWS{mtSIGNON};
