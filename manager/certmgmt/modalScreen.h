// Shows the user a question, and waits for the answer.
#pragma once

#include <functional>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/screenPriority.h"

enum class Answer { none, yes, no };  // none: this key is no answer

// `meaningOf` tells what each key means. The task "tStatusApp" calls it, with the arguments of
// CStatusAppScreen::KeyHandler. The first yes or no removes the screen, and is the result. Twice a second, the calling
// task asks:
// - `isUserBusy`: true hides the screen for the time being;
// - `isObsolete`: true ends the question, and the result is no.
// The result is also no when the calling task is asked to end.
Answer showUntilAnswered(
    const StatusScreenPointer& screen, ScreenPriority priority, Answer (*meaningOf)(int keyClass, int id),
    bool (*isUserBusy)(), const std::function<bool()>& isObsolete = [] { return false; });
