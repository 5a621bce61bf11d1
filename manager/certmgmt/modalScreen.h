// Shows the user a prompt, and blocks until the user has answered it.
#pragma once

#include <functional>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/screenPriority.h"

enum class Answer { none, yes, no };  // none: this key does not answer the prompt

// Returns the first answer other than `none`, and removes the screen.
// - `answerFor` maps a key to an answer. It runs in the task "tStatusApp", with the arguments of
//   CStatusAppScreen::KeyHandler.
// - `isUserBusy` is polled twice a second: the screen is hidden while it returns true.
// - `isObsolete` is polled, too: if it returns true, the result is `no`.
// The result is also `no` if the calling task has been told to stop.
Answer showUntilAnswered(
    const StatusScreenPointer& screen, ScreenPriority priority, Answer (*answerFor)(int keyClass, int id),
    bool (*isUserBusy)(), const std::function<bool()>& isObsolete = [] { return false; });
