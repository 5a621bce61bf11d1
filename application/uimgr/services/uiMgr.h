// What any task may ask at any time about the keys and the focus. The focus is the display and most of the keys; one
// application has it.
//
// "tUIMgr" writes these values, unless a comment names another owner.
#pragma once

#include <atomic>
#include <string_view>

#include "core/messages/applicationIds.h"
#include "core/messages/screenPriority.h"
#include "manager/graphics/display/displayState.h"
#include "platform/delegates/delegate.h"

class CUIMgr {
public:
    static CUIMgr* getInstance();

    int getFocusApp() const { return displayState.focusApplication; }        // a UiAppId
    int getLastFocusInApp() const { return displayState.focusApplication; }  // the same value
    int getKeyMode() const { return displayState.keyMode; }  // a StatusKeyMode; 0: no status screen is in front

    std::atomic<ScreenPriority> focusPriority{ScreenPriority::application};  // of the screen in front
    // True: a lifted handset answers or begins a call. False: the screen in front does not allow it, so no call rings
    // either.
    std::atomic<bool> hookBelongsToCalls{false};
    // True: the title shows how long the call has lasted. The phone screen sets this when the user wishes it.
    std::atomic<bool> callTimerShown{false};
    // The phone plays or sends sound for a push. The push service sets this; nothing reads it.
    std::atomic<bool> audioPushActive{false};
    // True: the next request for the focus drops the claims of the applications that wait to get it back, but not those
    // of status screens. The phone application sets this.
    std::atomic<bool> nextFocusRequestDropsWaiting{false};

    // --- The hidden sequence: Mute, a code and "#" open the craft menu (hiddenSequence.h) ---
    // Whether the screen in front allows the sequence. Only tests call setCraftAccess().
    void setCraftAccess(bool on) { craftAccess = on; }
    std::atomic<bool> craftAccess{true};
    // Opens the craft menu if the sequence is allowed and these digits are one of its codes. Returns whether it did.
    bool lookForHKseq(std::string_view digits) const;
    // Whether the user is typing the sequence. When its time is over, this stays true until the next key. Setting it to
    // false ends the sequence.
    void setHiddenSeqPending(bool pending) { hiddenSeqPending = pending; }
    std::atomic<bool> hiddenSeqPending{false};

private:
    CUIMgr() = default;
};

// True from the small-office call server's first screen until the user logs off or another kind of server follows.
inline Delegate<bool()> is_remote_app_active{"is_remote_app_active"};
