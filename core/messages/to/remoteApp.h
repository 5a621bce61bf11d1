// Messages to "tRemoteApp", which draws the screens of the call server for small offices.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// What has changed in the record of these screens (application/53xx/phone/remoteApp/remoteAppData.h).
enum class RemoteAppNews {
    screen,  // a line, or all lines
    layout,
    softKeys,
    scrolledUp,
    scrolledDown,
    topLine,
    longText,     // a text that does not fit into its field: its two halves show in turn
    form,         // a form, in which the user enters texts, is complete, or its title has changed
    formOverdue,  // the rest of a form has not come within a second: the phone asks the server to send it again
};
inline constexpr MessageKind<RemoteAppNews> REMOTE_APP_NEWS{mtRemoteApp, stREMOTENEWS};
// The phone has another kind of call server now: closes the screens.
inline constexpr MessageKind<> REMOTE_APP_ENDS{1001};
