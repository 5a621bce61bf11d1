// Lets the top status line say "Conference Call".
#pragma once

#include "core/messages/sendToTask.h"
#include "core/messages/to/topLine.h"

inline void sendTopLineText() {
    sendToTask(TASK_TOPLINE, TOP_LINE_CALL_INFO, {u"Conference Call"});
}
