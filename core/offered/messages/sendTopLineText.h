// Shows "Conference Call" in the status line at the top of the display. To remove it, send TOP_LINE_CALL_INFO with an
// empty text.
#pragma once

#include "core/messages/sendToTask.h"
#include "core/messages/to/topLine.h"

inline void sendTopLineText() {
    sendToTask(TASK_TOPLINE, TOP_LINE_CALL_INFO, {u"Conference Call"});
}
