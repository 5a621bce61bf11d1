// Messages to "tAutoLoginReceive". This task lets the computer behind the phone log its user in to the phone. A phone
// without this service ignores them.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class SignOnNews {
    registered,  // the phone has registered with the call server; a keep-alive does not count
    rejected,    // the call server has refused to register it
    unregistered,
    locked,  // the phone is locked now
    unlocked,
    computerGone,   // its cable was pulled out of the phone
    usbLoginBegun,  // a user logs in by a USB drive: the computer must wait
    usbLoginEnded,
};
inline constexpr MessageKind<SignOnNews> SIGN_ON_NEWS{mtSIGNON};
