// A status screen for whose answer the calling task waits.
#pragma once

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/screenPriority.h"

enum class Answer { none, yes, no };

// The routine says what each key means. The screen goes with the first answer; a task that is asked to end gets no.
// Whenever it is in the way it makes room, and comes again.
Answer showUntilAnswered(
    const StatusScreenPointer& screen, ScreenPriority priority, Answer (*meaningOf)(int keyClass, int id),
    bool (*isInTheWay)() = [] { return false; });
