// Asks the UI manager whether a push may interrupt the user, and waits for the answer. A push is what a server sends to
// the phone unasked.
//
// "tUIMgr" itself must not call these functions, and no task may call them while it holds a lock. `barge`: the server
// wants the push to interrupt whatever is going on. None: the UI manager has not answered within three seconds.
#pragma once

#include <optional>

#include "core/messages/to/uiManager.h"

std::optional<PushAdmission> websPushStateHandler(PushType pushType, bool barge);  // when the server has sent the push
std::optional<PushAdmission> WBPushStateHandler(PushType pushType, bool barge);    // when its content has been fetched
