// The state of the rest of the phone, as far as it affects painting. Each value is updated by the part of the phone
// that it describes, so that painting does not have to query other tasks.
#pragma once

#include <atomic>

#include "core/text/unicodeChar.h"

struct DisplayState {
    // --- User interface ---
    std::atomic<int> focusApplication{0};  // the UiAppId of the application that has the focus
    std::atomic<int> keyMode{0};           // the StatusKeyMode of the status screen; 0 if it is not in front

    // --- Phone application ---
    std::atomic<int> callCentreStatus{0};         // the setting CALLCTRSTAT; 1 if the phone belongs to a call centre
    std::atomic<int> phoneScreenAll{0};           // the setting PHNSCRALL; 1 if calls and features share a list
    std::atomic<int> phoneScreenState{0};         // the ViewNumber that the phone application shows (phoneView.h)
    std::atomic<bool> phoneHasTwoColumns{false};  // calls and features are listed in two columns
    std::atomic<bool> agentLoggedIn{false};       // a call-centre agent
    std::atomic<bool> nativeMode{false};          // registered without a user, and with a single call appearance

    // --- Settings ---
    std::atomic<int> textSizeOption{1};  // OPTTEXTSIZE, as last applied; 0 is large text, if the language has it

    // --- Backlight ---
    std::atomic<bool> backlightOff{false};
    // The last key press has switched the backlight on, so the soft key "Light Off" must not switch it off again.
    std::atomic<bool> lastKeyLitDisplay{false};

    // --- Others ---
    std::atomic<bool> credentialsScreenShown{false};  // the prompt for the 802.1X login
    std::atomic<bool> greyScale{false};               // a 320 x 240 display without colours
    std::atomic<bool> symbolOverlayShown{false};      // the symbol picker is open

    bool callCentreMode() const { return callCentreStatus == 1; }
};

inline DisplayState displayState;

// The phone's last registration was with a small-office call server, which "ZPX" in a name stands for.
inline std::atomic<bool> isZpxMode{false};

// The text of a running timer, or nullptr if none runs. Title lines show it at their right end from their next repaint.
void setTitleTimer(const UNICODE_CHAR* text);
const UNICODE_CHAR* titleTimer();  // hold a DisplayLock while you use the text
