// Messages to "tAutoLoginReceive". This task lets the computer behind the phone log its user in to the phone. A phone
// without this service ignores them.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Unless a comment says otherwise, the task passes the news on to the computer.
enum class SignOnEvent {
    // The call server has registered the phone, or refused to. The computer hears of it only if it has asked for the
    // login. Keep-alives are no news.
    registered,
    rejected,
    unregistered,  // the phone has logged off. Does not come when the call server logs the phone off
    locked,        // the phone is locked now
    unlocked,
    // Its cable was pulled out, which the task checks first. If the computer's user is logged in, the task then does as
    // SSO_DISCONNECT_ACTION says.
    computerGone,
    usbLoginBegun,  // a USB drive is to log its user in: until usbLoginEnded, the computer has no connection
    usbLoginEnded,  // the USB drive was pulled out: the computer can connect again
};
inline constexpr MessageKind<SignOnEvent> SIGN_ON_EVENT{mtSIGNON};
