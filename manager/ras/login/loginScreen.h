// How registration shows itself to the user: the screens on which he logs in, and those that say why he cannot.
//
// Any task may call, also under `libUserServices`: nothing here waits, and what it wants of registration it posts to
// "tPTunnel", which also runs its timers.
#pragma once

#include <string_view>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/ras/registration/rasFailure.h"

// To "tPTunnel".
enum class LoginTime { form, sentForm, problem, stay };
inline constexpr MessageKind<LoginTime> LOGIN_TIME_OVER{mtTIMENOTIFY, stLOGINTIME};

class CLoginScreen1 {
public:
    CLoginScreen1() = delete;

    // --- Logging in ---
    // With visiting-user servers it is their screen. A timed one is only offered, by a phone that works without a user.
    static void displayLoginScr(bool timed = false);
    static void onLoggedOff();     // the next login screen offers his extension
    static void removeLoginScr();  // but for one that somebody is filling in while the phone works
    static bool isLoginShown();
    static bool isBeingFilledIn();  // by somebody who wants to log in, within the last minute
    static void hookStatus();       // the phone has gone off hook: an offered screen goes away

    static void onLoginTimeStarted();  // for somebody to log in
    // Nobody has logged in for a minute: unless something was sent already, the phone registers without a user, or with
    // its owner again.
    static void loginTimerExpired();

    // --- Guests and visiting users ---
    static void startGuestLogin();   // from the menu
    static void closeGuestScreen();  // if it is a guest's that shows
    static void onAudioPush();       // which takes the screen: a guest's login ends
    static void startStay();         // unless it lasts; with the warning before its end
    static void endStay();
    static bool mustGuestLeave();  // his time is over, and he has no call

    // --- Why it does not go on. "#" restarts the phone. ---
    static void displayStatusScr(RasFailure reason);
    static void displayStatusScrMls(int textId);
    static void displayStatusText(std::u16string_view reason, std::u16string_view value);
    static void displayProgress(std::u16string_view text, bool withReset);
    static void removeStatusScr();

    static void onTimeOver(LoginTime time);  // for "tPTunnel"
};
