// Messages to "tRemoteApp", which draws the screens of the call server for small offices.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// What has changed in the record of these screens (application/53xx/phone/remoteApp/remoteAppData.h).
enum class RemoteAppNews { screen, layout, softKeys, scrolledUp, scrolledDown, topLine, longText, form, formOverdue };
inline constexpr MessageKind<RemoteAppNews> REMOTE_APP_NEWS{mtRemoteApp, stREMOTENEWS};
inline constexpr MessageKind<> REMOTE_APP_ENDS{1001};  // the phone has found another server
