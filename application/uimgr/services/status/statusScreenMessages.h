// Shows and removes status screens. Thread-safe: both functions send a message to "tStatusApp" without blocking.
#pragma once

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/messages.h"
#include "core/messages/screenPriority.h"
#include "core/messages/taskMessage.h"

// Posts a screen. The display shows the posted screen with the highest priority; of several with the same priority, the
// first one posted. After displaySeconds the screen is removed, even if it was never shown; with 0 it stays until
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
// Only for tests: removes the notice that a user is being logged in by a USB drive, if it is the front screen.
inline constexpr MessageKind<> USB_LOGIN_OVER{mtSTATUSAPP, stUSBLOGINOVER};

// Returns and clears the messages for which the queue of "tStatusApp" had no room, in order. The task calls this when
// its queue is empty. If a removal were lost, the screen would block the phone indefinitely.
std::vector<TaskMessage> takeLateStatusMessages();
