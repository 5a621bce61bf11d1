// Shows and removes status screens. Any task may call: both calls post a message to "tStatusApp" and return at once.
#pragma once

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/messages.h"
#include "core/messages/screenPriority.h"
#include "core/messages/taskMessage.h"

// Posts a screen. The most important posted screen is in front; of equally important ones, the one that was posted
// first. After displaySeconds the screen is removed, even if it was never in front; with 0 it stays until
// removeStatusAppScreenMsg(). Posting a screen again shows its changes, and replaces its priority and display time.
void displayStatusAppScreenMsg(const StatusScreenPointer& screen, ScreenPriority priority, int displaySeconds = 0);
void removeStatusAppScreenMsg(const StatusScreenPointer& screen);  // does nothing if the screen is not posted

// --- For the service ---
struct ShowStatusMsg {
    StatusScreenPointer screen;
    ScreenPriority priority = ScreenPriority::notice;
    int displaySeconds = 0;
};
inline constexpr MessageKind<ShowStatusMsg> SHOW_STATUS_SCREEN{mtSTATUSAPP, stSTATUSSHOW};
inline constexpr MessageKind<StatusScreenPointer> REMOVE_STATUS_SCREEN{mtSTATUSAPP, stSTATUSREMOVE};
// Only for tests: removes the notice that a user is being logged in by a USB drive, if it is in front.
inline constexpr MessageKind<> USB_LOGIN_OVER{mtSTATUSAPP, stUSBLOGINOVER};

// Returns the messages for which the queue of "tStatusApp" had no room, in their order, and forgets them. The task
// calls this when its queue is empty. No removal may get lost: the screen would block the phone for good.
std::vector<TaskMessage> takeLateStatusMessages();
