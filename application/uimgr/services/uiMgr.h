// The current state of the focus and the keys, for all tasks. The focus is the display and most of the keys; one
// application has it. "tUIMgr" sets these values, unless a comment names another writer.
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

    int getFocusApp() const { return displayState.focusApplication; }        // returns a UiAppId
    int getLastFocusInApp() const { return displayState.focusApplication; }  // returns the same as getFocusApp()
    // Returns a StatusKeyMode, or 0 if no status screen has the focus.
    int getKeyMode() const { return displayState.keyMode; }

    std::atomic<ScreenPriority> focusPriority{ScreenPriority::application};  // of the screen with the focus
    // Lifting the handset answers or starts a call. If the current screen does not allow this, incoming calls do not
    // ring either.
    std::atomic<bool> hookBelongsToCalls{false};
    // The title shows the duration of the call. Set by the phone screen when the user chooses so.
    std::atomic<bool> callTimerShown{false};
    // An audio push is active. Set by "tAudio"; never read.
    std::atomic<bool> audioPushActive{false};
    // The next request for the focus drops all waiting claims but those of status screens. Set by the phone
    // application.
    std::atomic<bool> nextFocusRequestDropsWaiting{false};

    // --- The hidden sequence: Mute, a code and "#" open the craft menu (hiddenSequence.h) ---
    // The current screen allows the sequence. Only tests call setCraftAccess().
    void setCraftAccess(bool on) { craftAccess = on; }
    std::atomic<bool> craftAccess{true};
    // Opens the craft menu if the sequence is allowed and these digits are a valid code. Returns whether it did.
    bool lookForHKseq(std::string_view digits) const;
    // The user is typing the sequence. After its timeout this stays true until the next key. Setting it to false ends
    // the sequence.
    void setHiddenSeqPending(bool pending) { hiddenSeqPending = pending; }
    std::atomic<bool> hiddenSeqPending{false};

private:
    CUIMgr() = default;
};

// Returns true from the small-office call server's first screen until the user logs off or the phone registers with
// another type of server.
inline Delegate<bool()> is_remote_app_active{"is_remote_app_active"};
