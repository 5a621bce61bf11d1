// Shows and removes status screens. Both calls post a message to "tStatusApp" and return at once.
#pragma once

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/messages.h"
#include "core/messages/taskMessage.h"

// The screen with the lowest priority number is in front, and among equals the one posted first. Posting a screen again
// shows its changes and starts its time anew.
void displayStatusAppScreenMsg(const StatusScreenPointer& screen, int priority, int displaySeconds = 0);  // 0: no limit
void removeStatusAppScreenMsg(const StatusScreenPointer& screen);  // one that is not posted is left alone

// --- For the service ---
struct ShowStatusMsg {
    StatusScreenPointer screen;
    int priority = 0;
    int displaySeconds = 0;
};
inline constexpr MessageKind<ShowStatusMsg> SHOW_STATUS_SCREEN{mtSTATUSAPP, stSTATUSSHOW};
inline constexpr MessageKind<StatusScreenPointer> REMOVE_STATUS_SCREEN{mtSTATUSAPP, stSTATUSREMOVE};
inline constexpr MessageKind<> USB_LOGIN_OVER{mtSTATUSAPP, stUSBLOGINOVER};

// Once its queue is empty, the messages that found it full: a removal that got lost would block the phone for good.
std::vector<TaskMessage> takeLateStatusMessages();
