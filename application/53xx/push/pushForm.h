// What comes of a form that was posted to the phone: the answer, and a push to be followed after it.
#pragma once

#include <functional>
#include <optional>

#include "application/53xx/push/pushPost.h"
#include "application/53xx/push/pushRequest.h"

struct PushVerdict {
    PushAnswer answer;
    std::optional<PushRequest> push;
};

struct PushSurroundings {
    std::function<std::optional<PushAdmission>(PushType pushType, bool isBarge)> admission;  // by the UI manager
    bool subscribedLately = false;  // a push has renewed the subscriptions less than a minute ago
};

PushVerdict websPushFormHandler(const PushPost& post, const PushSurroundings& now);
