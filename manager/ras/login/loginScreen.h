// The screens by which registration speaks with the user: those on which somebody logs in, and those that say why the
// phone is not registered.
//
// Any task may call, also under `libUserServices`: nothing here waits. Whatever these screens want of registration they
// post to "tPTunnel", which also runs their timers.
#pragma once

#include <string_view>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/ras/registration/rasFailure.h"

// To "tPTunnel": a timer of these screens has run out.
enum class LoginTime {
    form,      // nobody has pressed a key for a minute: the form goes if the phone works behind it
    sentForm,  // the form was sent a second ago: it goes
    problem,   // why a login was refused has been shown long enough: it goes, unless it is one text with the advice
    stay,      // the hours of a guest or a visiting user are over: they are logged off after their call
};
inline constexpr MessageKind<LoginTime> LOGIN_SCREEN_TIMEOUT{mtTIMENOTIFY, stLOGINTIME};

class CLoginScreen1 {
public:
    CLoginScreen1() = delete;

    // --- Logging in ---
    // Shows the login screen. `offered`: the phone works without a user meanwhile. The screen then replaces no other
    // form, and goes away after a minute without a key.
    static void displayLoginScr(bool offered = false);
    static void onLoggedOff();  // the next login screen offers the last user's extension, if a setting allows that
    // Removes the login screen. But a form that has not been sent stays if the phone works behind it: without a user,
    // or for its owner while a guest logs in.
    static void removeLoginScr();
    static bool isLoginShown();  // also true for the guest's form
    // True: the phone does not work behind the form, the form has not been sent, and it was shown or a key was pressed
    // within the last minute.
    static bool isBeingFilledIn();
    static void hookStatus();  // the phone has been taken off hook: a screen that is only offered goes away

    static void onLoginTimeStarted();  // registration begins to wait for a login: removes a form that has been sent
    // Registration waits for a login, and nobody has pressed a key for a minute. A form that has been sent is left
    // alone. Otherwise a phone that is lent to a guest or to the user of a USB drive returns to its owner. Any other
    // phone sends the form if it is filled in and the last key was no digit, or else registers without a user.
    static void onLoginTimeout();

    // --- Guests and visiting users ---
    static void startGuestLogin();   // by the menu: shows the guest's form
    static void closeGuestScreen();  // removes the guest's form
    static void onAudioPush();       // pushed audio begins: the guest's form goes, and a guest is logged off
    static void startStay();         // begins the hours of the stay, unless they run already
    static void endStay();           // the guest has left: their hours no longer run
    static bool mustGuestLeave();    // the hours of the guest or visiting user are over, and there is no call

    // --- Why the phone is not registered ---
    // On these screens "#" restarts the phone, unless the user may still be dialling.
    static void displayStatusScr(RasFailure reason);
    static void displayStatusScrMls(int textId);                                           // a text of textIds.h
    static void displayStatusText(std::u16string_view reason, std::u16string_view value);  // two lines
    // withReset: with the soft key "Reset", which restarts the phone, without its user if no server has answered.
    static void displayProgress(std::u16string_view text, bool withReset);
    static void removeStatusScr();

    static void onTimeout(LoginTime time);  // for "tPTunnel"
};
