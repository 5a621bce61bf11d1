// Asks the UI manager whether a push may interrupt the user, and waits for the answer. A push is what a server sends to
// the phone unasked.
//
// "tUIMgr" itself must not call these functions, and no task may call them while it holds a lock. `barge`: the server
// wants to interrupt even a call. Then only PUSHCAP, a password entry or the craft menu stops the push. The results:
//   granted     the push may interrupt the user now
//   deferred    the user is in a call or enters a text, or a call rings. Accept a page all the same: it can wait in the
//               browser. Refuse a text that is only announced, but show one that has come already.
//   rejected    a call needs the sound, the user is entering a password for a web page, or the craft menu is open.
//               PushType::subscribe is always rejected: it interrupts nobody, so do not ask for it.
//   disabled    the setting PUSHCAP forbids this kind of push, or permits it only with `barge`
//   none        the UI manager could not be asked, or has not answered within three seconds
#pragma once

#include <optional>

#include "core/messages/to/uiManager.h"

// Call it when a server announces a push, before the content is fetched.
std::optional<PushAdmission> websPushStateHandler(PushType pushType, bool barge);
// Call it when the content has come, since the user may be busy by then.
std::optional<PushAdmission> WBPushStateHandler(PushType pushType, bool barge);
