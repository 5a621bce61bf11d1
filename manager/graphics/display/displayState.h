// What the display needs to know of the rest of the phone while it paints.
//
// The owner of a value writes it here whenever it changes; widgets only read. Painting asks nobody.
#pragma once

#include <atomic>

#include "core/text/unicodeChar.h"

struct DisplayState {
    // User interface: the applications are UiAppIds
    std::atomic<int> focusApplication{0};
    std::atomic<int> lastFocusInApplication{0};
    std::atomic<int> keyMode{0};

    // Phone
    std::atomic<int> callCentreStatus{0};  // CALLCTRSTAT
    std::atomic<int> phoneScreenAll{0};    // PHNSCRALL
    std::atomic<bool> agentLoggedIn{false};
    std::atomic<int> phoneScreenState{0};
    std::atomic<bool> hasButtonModule{false};
    std::atomic<bool> nativeMode{false};  // one call appearance

    // Others
    std::atomic<bool> displayTestRunning{false};      // craft
    std::atomic<int> remoteAppDisplayMode{0};         // remote application: 2 with eight lines
    std::atomic<int> textSizeOption{1};               // OPTTEXTSIZE
    std::atomic<bool> backlightOff{false};            // power manager
    std::atomic<bool> backlightInhibited{false};      // a backlight key does nothing
    std::atomic<bool> backlightOffBySoftKey{false};   // written by the display
    std::atomic<bool> credentialsScreenShown{false};  // network log-in
    std::atomic<bool> greyScale{false};               // the 320 x 240 display without colours
    std::atomic<bool> symbolOverlayShown{false};      // written by the display, read by options and browser

    bool callCentreMode() const { return callCentreStatus == 1; }
};

inline DisplayState displayState;

// The phone is registered to the small-office call server.
inline std::atomic<bool> isZpxMode{false};

// The text of a running timer, shown at the right of every title line; null when the timer stops.
void setTitleTimer(const UNICODE_CHAR* text);
const UNICODE_CHAR* titleTimer();  // null while no timer runs; under the display lock
