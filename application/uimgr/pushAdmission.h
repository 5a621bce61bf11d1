// Whether something that is pushed to the phone may interrupt what the user does.
#pragma once

#include <string_view>

#include "core/messages/to/uiManager.h"

struct PushSituation {
    std::string_view capabilities;    // PUSHCAP: a digit for each kind of push
    bool mustNotBeDisturbed = false;  // a password is being entered, or the phone is being administered
    bool offHook = false;
    bool callActive = false;
    bool callAlerting = false;
    bool editing = false;
};

PushAdmission admitPush(PushType pushType, bool barge, const PushSituation& situation);
