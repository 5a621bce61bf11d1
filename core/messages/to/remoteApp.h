// Messages to "tRemoteApp", which draws the screens of the call server for small offices.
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
    longText,     // a text. If it is too long for its field, `altText` in the record has its second half
    form,         // all parts of a form for the user to fill in have come
    formTitle,    // the title of the open form
    formOverdue,  // the rest of a form has not come within a second: the phone asks the server to send it again
};
inline constexpr MessageKind<RemoteAppEvent> REMOTE_APP_EVENT{mtRemoteApp, stREMOTENEWS};
// The call server is of another kind: closes the screens.
inline constexpr MessageKind<> REMOTE_APP_ENDS{1001};
