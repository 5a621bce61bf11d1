// The user interface of registration: the login screens, and the screens that show why the phone is not registered. A
// login form is optional if the phone is usable without completing it: it already works without a user, or for its
// owner while a guest logs in.
//
// Thread-safe, even under the lock `libUserServices`, and non-blocking. The screens send their requests to "tPTunnel",
// which also handles their timers.
#pragma once

#include <string_view>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/ras/registration/rasFailure.h"

// To "tPTunnel": a timer of these screens has expired.
enum class LoginTime {
    form,      // a minute after the last key press: removes the form if it is optional
    sentForm,  // a second after the form was sent: removes it
    problem,   // removes the reason why a login was refused, unless it shares a text with the advice
    stay,      // the time of a guest or a visiting user has expired: logs them off after their call
};
inline constexpr MessageKind<LoginTime> LOGIN_SCREEN_TIMEOUT{mtTIMENOTIFY, stLOGINTIME};

class CLoginScreen1 {
public:
    CLoginScreen1() = delete;

    // --- Logging in ---
    // Shows the login form. worksWithoutUser: the phone already works without a user, so the form is optional. It does
    // not replace another form, and is removed after a minute without a key press, or when the phone goes off hook.
    static void displayLoginScr(bool worksWithoutUser = false);
    static void onLoggedOff();     // the next form will contain the previous user's extension, if a setting allows that
    static void removeLoginScr();  // keeps an optional form that has not been sent
    static bool isLoginShown();    // also returns true for the guest's form
    // Returns true if the form is not optional, has not been sent, and was opened or used within the last minute.
    static bool isBeingFilledIn();
    static void hookStatus();  // call when the phone has gone off hook: removes a form shown with `worksWithoutUser`

    static void onAwaitingLogin();  // call when registration begins to wait for a login: removes a sent form
    // Call when registration waits for a login, and no key has been pressed for a minute. If a guest or the user of a
    // USB drive has the phone, returns it to its owner. Otherwise sends the form if it is complete and the last key was
    // not a digit, or else registers without a user. Does nothing if the form has already been sent.
    static void onLoginTimeout();

    // --- Guests and visiting users ---
    static void startGuestLogin();   // shows the guest's form
    static void closeGuestScreen();  // removes the guest's form
    static void onAudioPush();       // call when pushed audio begins: removes the guest's form, and logs a guest off
    static void startStay();         // starts the timer for the user's stay, unless it is running
    static void endStay();           // stops this timer
    static bool mustGuestLeave();    // returns true if the user's time has expired and there is no call

    // --- Why the phone is not registered ---
    // On these screens, "#" restarts the phone, unless the user may still be dialling.
    static void displayStatusScr(RasFailure reason);
    static void displayStatusScrMls(int textId);                                           // a text of textIds.h
    static void displayStatusText(std::u16string_view reason, std::u16string_view value);  // two lines
    // withReset: adds the soft key "Reset", which restarts the phone, and clears its user if no server has replied.
    static void displayProgress(std::u16string_view text, bool withReset);
    static void removeStatusScr();

    static void onTimeout(LoginTime time);  // for "tPTunnel"
};
