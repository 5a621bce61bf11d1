// Messages to "tRemoteApp", which draws the screens of a small-office call server.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// What has changed in the record of these screens (application/53xx/phone/remoteApp/remoteAppData.h).
enum class RemoteAppEvent {
    screen,  // one line or all lines. Also closes an open form
    layout,
    softKeys,
    scrolledUp,  // the server has moved all lines of the list up by one
    scrolledDown,
    topLine,      // the server's text for the line at the top of the display
    longText,     // if it is too long for its field, `altText` in the record has its second half
    form,         // all parts of an input form have arrived
    formTitle,    // the title of the open form
    formOverdue,  // the rest of a form has not arrived within a second: the phone requests the form again
};
inline constexpr MessageKind<RemoteAppEvent> REMOTE_APP_EVENT{mtRemoteApp, stREMOTENEWS};
// The call server is of another kind: closes the screens.
inline constexpr MessageKind<> REMOTE_APP_ENDS{1001};
