// What the display must know about the rest of the phone while it paints. Painting asks no other task for it.
//
// The part of the phone that a value describes writes it at each change; painting only reads it.
#pragma once

#include <atomic>

#include "core/text/unicodeChar.h"

struct DisplayState {
    // --- User interface ---
    std::atomic<int> focusApplication{0};  // the UiAppId of the application that has the display and the keys
    std::atomic<int> keyMode{0};           // which keys the status screen takes (StatusKeyMode). 0: it is not in front

    // --- Phone application ---
    std::atomic<int> callCentreStatus{0};         // the setting CALLCTRSTAT. 1: the phone is one of a call centre
    std::atomic<int> phoneScreenAll{0};           // the setting PHNSCRALL. 1: calls and features stand in one list
    std::atomic<int> phoneScreenState{0};         // what the phone application shows: a ViewNumber (phoneView.h)
    std::atomic<bool> phoneHasTwoColumns{false};  // calls and features are listed in two columns
    std::atomic<bool> agentLoggedIn{false};       // an agent of a call centre
    std::atomic<bool> nativeMode{false};          // registered without a user: there is one call appearance

    // --- Settings ---
    std::atomic<int> textSizeOption{1};  // OPTTEXTSIZE, as last applied. 0: large text, if the language has it

    // --- Light of the display ---
    std::atomic<bool> backlightOff{false};  // the display is dark
    // The last key press has switched the light on. So if it was the soft key "Light Off", the light stays on.
    std::atomic<bool> lastKeyLitDisplay{false};

    // --- Others ---
    std::atomic<bool> credentialsScreenShown{false};  // the user is asked for the login to the network (802.1X)
    std::atomic<bool> greyScale{false};               // a 320 x 240 display without colours
    std::atomic<bool> symbolOverlayShown{false};      // the symbol picker is open

    bool callCentreMode() const { return callCentreStatus == 1; }
};

inline DisplayState displayState;

// The phone has last registered with the call server for small offices. Names that contain ZPX belong to this server.
inline std::atomic<bool> isZpxMode{false};

// The text of a running timer. Title lines show it at their right end, from their next repaint. Null: no timer runs.
void setTitleTimer(const UNICODE_CHAR* text);  // copies the text
const UNICODE_CHAR* titleTimer();              // hold a DisplayLock while you use the text
