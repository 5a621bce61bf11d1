// How registration shows itself to the user: the screens on which he logs in, and those that say why he cannot.
//
// Any task may call, also under `libUserServices`: nothing here waits, and what it wants of registration it posts to
// "tPTunnel", which also runs its timers.
#pragma once

#include <atomic>
#include <string_view>

#include "core/messages/to/tunnel.h"
#include "manager/ras/registration/rasFailure.h"

// What registration and the screens both read and write.
struct LoginFlags {
    std::atomic<bool> extInUse{false};       // another phone has the extension
    std::atomic<bool> extSame{false};        // and the user wants to take it over
    std::atomic<bool> entryMade{false};      // the last key on the login screen was more than a digit
    std::atomic<bool> attemptLogoff{false};  // the next login screen follows a log-off
    std::atomic<bool> guestScreen{false};    // the login under way is that of a guest or a visiting user
    std::atomic<bool> guestRejected{false};
    std::atomic<bool> usbLoginPrompt{false};  // the login from a USB stick was refused: the screens offer to leave it
    std::atomic<bool> screenShown{false};     // a login screen or the screen of a failure
};
inline LoginFlags loginFlags;

// To "tPTunnel".
enum class LoginTime { form, sentForm, guestForm, problem, stay };
inline constexpr MessageKind<LoginTime> LOGIN_TIME_OVER{mtTIMENOTIFY, stLOGINTIME};

class CLoginScreen1 {
public:
    CLoginScreen1() = delete;

    // --- Logging in ---
    // With visiting-user servers it is their screen. A timed one is only offered, by a phone that works without a user.
    static void displayLoginScr(bool timed = false);
    static void removeLoginScr();   // but for one that somebody is filling in while the phone works
    static bool isBeingFilledIn();  // by somebody who wants to log in, within the last minute
    static void hookStatus();       // the phone has gone off hook: an offered screen goes away

    static bool sendExtPass(const Credentials& credentials);  // false: the queue of "tPTunnel" is full
    static void onLoginTimeStarted();                         // for somebody to log in
    // Nobody has logged in for a minute: unless something was sent already, the phone registers without a user.
    static void loginTimerExpired();

    // --- Guests and visiting users ---
    static void startGuestLogin();  // from the menu
    static bool isOpenForGuest();
    static void closeGuestScreen();  // if it is a guest's that shows
    static void onGuestRefused();    // the owner is logged in again unless somebody presses a key
    static void stopGuestScreenTimer();
    static void onAudioPush();                 // which takes the screen: a guest's login ends
    static bool isGuestLoginActive();          // a visiting user's: his server is looked for among those of VUMCIPADD
    static void setVisitingUserMode(bool on);  // and NVVU
    static bool guestLoginOption();            // a guest is logged in
    static void setGuestLoginOption(bool on);  // and NVOPTGUESTLOGIN
    static void StartGuestDurationTimer();     // and the warning before its end
    static void stopGuestDurationTimer();      // likewise
    static bool isGuestDurationRunning();
    static bool mustGuestLeave();  // his time is over, and he has no call
    static void returnToOwner();   // logs the guest, or the user of a USB drive, off and the owner in

    // --- Why it does not go on. With poundOnly no key works but "#", which restarts the phone. ---
    static void displayStatusScr(RasFailure reason, bool poundOnly = false);
    static void displayStatusScrMls(int textId, bool poundOnly = false);
    static void displayStatusText(std::u16string_view reason, std::u16string_view value);
    static void displayProgress(std::u16string_view text, bool withReset);
    static void removeStatusScr();

    static void onTimeOver(LoginTime time);  // for "tPTunnel"
};
