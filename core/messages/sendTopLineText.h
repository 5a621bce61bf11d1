// Lets the top status line say "Conference Call".
#pragma once

#include <string_view>

#include "core/messages/sendToTask.h"

inline void sendTopLineText() {
    TopLineTextMsg message;
    std::u16string_view(u"Conference Call").copy(message.text, TopLineTextMsg::TEXT_UNITS - 1);
    sendToTask(TASK_TOPLINE, message, mtTOPLINE, stTLCALLINFO);
}
