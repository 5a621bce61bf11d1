// Decides whether the phone accepts a posted push.
#pragma once

#include <functional>
#include <optional>

#include "application/53xx/push/pushPost.h"
#include "application/53xx/push/pushRequest.h"

struct PushDecision {
    PushResponse response;
    std::optional<PushRequest> push;  // to be executed after sending `response`; std::nullopt if rejected
};

// The state of the phone on which the decision depends.
struct PushConditions {
    // Asks the UI manager whether the user may be disturbed now. Returns std::nullopt if it does not respond: the push
    // is then rejected.
    std::function<std::optional<PushAdmission>(PushType pushType, bool isBarge)> admission;
    // A push caused a subscription less than a minute ago: further pushes of this type are rejected.
    bool subscribedRecently = false;
};

PushDecision websPushFormHandler(const PushPost& post, const PushConditions& conditions);
