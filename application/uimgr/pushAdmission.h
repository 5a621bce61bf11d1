// Decides whether a push may interrupt the user. A push is what a server sends to the phone unasked, such as a web page
// or an announcement.
#pragma once

#include <string_view>

#include "core/messages/to/uiManager.h"

struct PushContext {
    // The setting PUSHCAP. It has a digit each for sound from the phone, sound to the phone, pages, and texts in the
    // top line. 0: no push; 1: only with `barge`; 2: every push.
    std::string_view capabilities;
    bool mustNotBeDisturbed = false;  // the user is entering a password for a web page, or the craft menu is open
    bool offHook = false;
    bool callActive = false;
    bool callAlerting = false;  // a call rings
    bool editing = false;       // the user is entering a text
};

// `barge`: the server wants the push to interrupt even a call. Only PUSHCAP and `mustNotBeDisturbed` can then stop it.
// The results:
//   granted     the push may interrupt the user now
//   deferred    a page or a text must not take the display now: the user is in a call or enters a text, or a call
//               rings. A page can wait in the browser.
//   rejected    a call needs the sound, the user is entering a password for a web page, or the craft menu is open. Also
//               the answer for PushType::subscribe, for which nobody needs to ask.
//   disabled    PUSHCAP does not allow this kind of push, or only with `barge`
PushAdmission admitPush(PushType pushType, bool barge, const PushContext& situation);
