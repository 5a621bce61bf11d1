// Decides whether a push may interrupt the user. A push is unsolicited content from a server, such as a web page or an
// announcement.
#pragma once

#include <string_view>

#include "core/messages/to/uiManager.h"

struct PushContext {
    // The setting PUSHCAP. It has a digit each for audio from the phone, audio to the phone, pages, and texts in the
    // top line. 0: no push; 1: only with `barge`; 2: every push.
    std::string_view capabilities;
    bool mustNotBeDisturbed = false;  // the user is entering a password for a web page, or the craft menu is open
    bool offHook = false;
    bool callActive = false;
    bool callAlerting = false;  // an incoming call is ringing
    bool editing = false;       // the user is entering a text
};

// `barge`: the server wants the push to interrupt even a call. Only PUSHCAP and `mustNotBeDisturbed` can then prevent
// it. services/pushQuestion.h explains the results.
PushAdmission admitPush(PushType pushType, bool barge, const PushContext& context);
