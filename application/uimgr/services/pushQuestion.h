// Asks the UI manager whether a push may interrupt the user, and waits for the answer. A push is what a server sends to
// the phone unasked.
//
// "tUIMgr" itself must not call these functions, and no task may call them while it holds a lock. `barge`: the server
// wants the push to interrupt whatever is going on. The results:
//   granted     the push may interrupt the user now
//   deferred    a page or a text must not take the display now: the user is in a call or enters a text, or a call rings
//   rejected    the phone refuses the push: a call needs the sound, the user is entering a password for a web page, or
//               the craft menu is open. Also the answer for PushType::subscribe, for which nobody needs to ask.
//   disabled    the setting PUSHCAP does not allow this kind of push, or only with `barge`
//   none        the UI manager could not be asked, or has not answered within three seconds
#pragma once

#include <optional>

#include "core/messages/to/uiManager.h"

// Call this one when a server announces a push, before its content is fetched.
std::optional<PushAdmission> websPushStateHandler(PushType pushType, bool barge);
// Call this one when the content has come: the user may be busy by then.
std::optional<PushAdmission> WBPushStateHandler(PushType pushType, bool barge);
