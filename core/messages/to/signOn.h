// Messages to "tAutoLoginReceive", the single sign-on: the computer connected to the phone can log its user in to the
// phone. A phone without this service ignores them.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// The task forwards these events to the computer unless a comment says otherwise.
enum class SignOnEvent {
    // The call server has accepted or rejected a registration. Not sent for keep-alives, and forwarded only if the
    // computer has requested the login.
    registered,
    rejected,
    unregistered,  // the phone has logged off; not sent if the call server has logged it off
    locked,        // the phone has been locked
    unlocked,
    // The computer's cable has been unplugged, which the task verifies first. If the computer's user is logged in,
    // SSO_DISCONNECT_ACTION decides what happens.
    computerGone,
    usbLoginBegun,  // a USB drive will log its user in: the computer cannot connect until usbLoginEnded
    usbLoginEnded,  // the USB drive has been unplugged: the computer can connect again
};
inline constexpr MessageKind<SignOnEvent> SIGN_ON_EVENT{mtSIGNON};
