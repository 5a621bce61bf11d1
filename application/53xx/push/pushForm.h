// Decides what becomes of a form that was posted to the phone.
#pragma once

#include <functional>
#include <optional>

#include "application/53xx/push/pushPost.h"
#include "application/53xx/push/pushRequest.h"

struct PushVerdict {
    PushAnswer answer;
    std::optional<PushRequest> push;  // to be carried out once the answer is sent; none: nothing is left to do
};

// What the decision depends on besides the form.
struct PushConditions {
    // Asks the UI manager whether the phone may be disturbed now. None: it does not answer, and the push is refused.
    std::function<std::optional<PushAdmission>(PushType pushType, bool isBarge)> admission;
    // A push has made the phone subscribe less than a minute ago: another push that asks for this is refused.
    bool subscribedLately = false;
};

PushVerdict websPushFormHandler(const PushPost& post, const PushConditions& now);
