// What the rest of the phone may know of keys and focus at any time, from any task.
//
// The task "tUIMgr" writes these values unless a line names another owner. What the display paints by stands in
// displayState and is only read through this class.
#pragma once

#include <atomic>
#include <string_view>

#include "core/messages/applicationIds.h"
#include "core/messages/screenPriority.h"
#include "manager/graphics/display/displayState.h"
#include "platform/questions/question.h"

class CUIMgr {
public:
    static CUIMgr* getInstance();

    int getFocusApp() const { return displayState.focusApplication; }
    int getLastFocusInApp() const { return displayState.focusApplication; }
    int getKeyMode() const { return displayState.keyMode; }

    std::atomic<ScreenPriority> focusPriority{ScreenPriority::application};
    std::atomic<bool> hookBelongsToCalls{false};   // else the calls ignore the hook, and the phone does not ring
    std::atomic<bool> callTimerShown{false};       // toggled by the phone screen
    std::atomic<bool> audioPushActive{false};      // written by the push service
    std::atomic<bool> pendingFocusCleared{false};  // by the phone: whoever lent the focus does not get it back

    // Whether the hidden key sequence may open the craft menu; the next change of focus sets it anew.
    void setCraftAccess(bool on) { craftAccess = on; }
    std::atomic<bool> craftAccess{true};

    // Opens the craft menu when the digits between Mute and "#" are one of its codes.
    bool lookForHKseq(std::string_view digits) const;
    // Whether these digits are being typed; switching it off ends the sequence.
    void setHiddenSeqPending(bool pending) { hiddenSeqPending = pending; }
    std::atomic<bool> hiddenSeqPending{false};

private:
    CUIMgr() = default;
};

// Whether the remote application of the small-office call server is in use; asked of that application.
inline Question<bool()> is_remote_app_active{"is_remote_app_active"};
