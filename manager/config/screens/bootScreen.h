// The screen that the phone shows while it starts: the logo, with two lines of status text below it.
//
//     showBootTexts(u"Updating Software:", NO_TEXT_ID);
#pragma once

#include <atomic>
#include <string_view>

#include "application/uimgr/services/status/statusAppScreen.h"

inline const StatusScreenPointer bootStatusScreen = std::make_shared<CStatusAppScreen>();
// Shows the screen with its current contents; call after each change. Does nothing if the screen has been removed.
void showBootStatusScreen();

void removeBootStatusScreen();  // call when the phone has started or registration shows a screen
// True if the phone has started or is registering.
inline std::atomic<bool> bootStatusScreenRemoved{false};

// Called by the VPN while it has no tunnel. Between these two calls, the screen can also be shown after startup. The
// calls do not nest: one call of returnBootStatusScreen() is enough.
void borrowBootStatusScreen();
void returnBootStatusScreen();

// These set and show the two lines. They do nothing while the user is entering the code of the craft menu on this
// screen, or is in that menu (craftEntry.h).
void showBootTexts(const ScreenText& line0, const ScreenText& line1);
void tBootLocalScreenAsciiLines(std::string_view line0, std::string_view line1 = {});
// These two wrap a long text over both lines. They do nothing after removeBootStatusScreen().
void showBootTextWrapped(std::string_view text);
void showStatusTextWrapped(std::string_view text);  // also waits two seconds, so that the user can read the text
void bootScreenClear();  // clears both lines, and ignores keys until setKeyHandler() is called

// The page that this screen shows while it waits for the user. While there is a page, its screen gets the keys. All
// pages belong to the VPN, except the one for the certificate's password, which has a screen of its own.
enum BootScreenPage {
    BOOT_PAGE_FAILURE = 0,  // there is no tunnel: the user can try again, see the details, or put the phone to sleep
    BOOT_PAGE_DETAILS = 1,  // why there is no tunnel
    BOOT_PAGE_ASLEEP = 2,   // the user has ended or cancelled the tunnel: the display is dark
    BOOT_PAGE_WOKEN = 3,    // the user has woken the phone, and can build the tunnel again
    BOOT_PAGE_WRONG_PASSWORD = 4,        // the gateway has rejected the user name or password
    BOOT_PAGE_PROGRAM_KEY = 5,           // never shown
    BOOT_PAGE_CERTIFICATE_PASSWORD = 6,  // asks for the password of the phone's certificate
    BOOT_PAGE_USER_NAME = 7,             // asks for the user name at the gateway
    BOOT_PAGE_PASSWORD = 8,              // asks for the password at the gateway
    BOOT_PAGE_NONE = 9,                  // nothing to do for the user
};
inline std::atomic<int> bootScreenPage{BOOT_PAGE_NONE};
