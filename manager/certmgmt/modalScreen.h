// A status screen for whose answer the calling task waits.
#pragma once

#include <functional>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/screenPriority.h"

enum class Answer { none, yes, no };

// The routine says what each key means. The screen goes with the first answer; a task that is asked to end gets no, and
// so does who has nothing to ask any more. Whenever the screen is in the way it makes room, and comes again.
Answer showUntilAnswered(
    const StatusScreenPointer& screen, ScreenPriority priority, Answer (*meaningOf)(int keyClass, int id),
    bool (*isInTheWay)(), const std::function<bool()>& isSettled = [] { return false; });
