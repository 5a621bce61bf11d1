// Shows and removes status screens. Both calls post a message to "tStatusApp" and return at once.
#pragma once

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/messages.h"
#include "core/messages/screenPriority.h"
#include "core/messages/taskMessage.h"

// Among screens of the same priority the one posted first is in front. Posting a screen again shows its changes and
// starts its time anew; 0 seconds have no end.
void displayStatusAppScreenMsg(const StatusScreenPointer& screen, ScreenPriority priority, int displaySeconds = 0);
void removeStatusAppScreenMsg(const StatusScreenPointer& screen);  // one that is not posted is left alone

// --- For the service ---
struct ShowStatusMsg {
    StatusScreenPointer screen;
    ScreenPriority priority = ScreenPriority::notice;
    int displaySeconds = 0;
};
inline constexpr MessageKind<ShowStatusMsg> SHOW_STATUS_SCREEN{mtSTATUSAPP, stSTATUSSHOW};
inline constexpr MessageKind<StatusScreenPointer> REMOVE_STATUS_SCREEN{mtSTATUSAPP, stSTATUSREMOVE};
inline constexpr MessageKind<> USB_LOGIN_OVER{mtSTATUSAPP, stUSBLOGINOVER};

// Once its queue is empty, the messages that found it full: a removal that got lost would block the phone for good.
std::vector<TaskMessage> takeLateStatusMessages();
