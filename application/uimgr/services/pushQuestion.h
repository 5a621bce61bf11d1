// Asks the UI manager whether something that is pushed to the phone may interrupt the user, and waits for the answer.
#pragma once

#include <optional>

#include "core/messages/to/uiManager.h"

// None: the UI manager does not answer. Not for its own task, nor for one that holds a lock.
std::optional<PushAdmission> websPushStateHandler(PushType pushType, bool barge);  // when the push comes
std::optional<PushAdmission> WBPushStateHandler(PushType pushType, bool barge);    // once its content is there
