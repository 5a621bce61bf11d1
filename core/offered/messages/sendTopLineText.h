// For other software: shows "Conference Call" on the status line at the top of the display.
#pragma once

#include "core/messages/sendToTask.h"
#include "core/messages/to/topLine.h"

inline void sendTopLineText() {
    sendToTask(TASK_TOPLINE, TOP_LINE_CALL_INFO, {u"Conference Call"});
}
