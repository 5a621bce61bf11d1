// The screen that the phone shows while it starts: the logo, and below it two lines that tell what happens.
//
//     showBootTexts(u"Updating Software:", NO_TEXT_ID);
#pragma once

#include <atomic>
#include <string_view>

#include "application/uimgr/services/status/statusAppScreen.h"

inline const StatusScreenPointer bootStatusScreen = std::make_shared<CStatusAppScreen>();
// Shows the screen with its last changes; call it after each change. Does nothing when the screen has been removed.
void showBootStatusScreen();

void removeBootStatusScreen();  // call it when the phone has started or registration shows a screen
inline std::atomic<bool> bootStatusScreenRemoved{false};  // true: the phone has started, or registers

// For the VPN while it has no tunnel: between these two calls the screen can show also after the start. They do
// not nest: the first return ends all.
void borrowBootStatusScreen();
void returnBootStatusScreen();

// These set and show the two lines. They change no line while somebody types the code of the craft menu on this screen,
// or is in that menu (craftEntry.h).
void showBootTexts(const ScreenText& line0, const ScreenText& line1);
void tBootLocalScreenAsciiLines(std::string_view line0, std::string_view line1 = {});
// These two spread a long text over both lines. They do nothing after removeBootStatusScreen().
void showBootTextWrapped(std::string_view text);
void showStatusTextWrapped(std::string_view text);  // also waits two seconds, so that the user can read it
void bootScreenClear();  // empties both lines, and ignores keys until setKeyHandler() is called

// The page that this screen shows while the user must do something. The pages belong to the VPN, except that of the
// certificate's password, which has a screen of its own. While there is a page, its screen gets the keys.
enum BootScreenPage {
    BOOT_PAGE_FAILURE = 0,  // there is no tunnel: the user may try again, see the details, or put the phone to sleep
    BOOT_PAGE_DETAILS = 1,  // why there is no tunnel
    BOOT_PAGE_ASLEEP = 2,   // the user has ended the tunnel, or given it up: the display is dark
    BOOT_PAGE_WOKEN = 3,    // the user has woken the phone, and may build the tunnel anew
    BOOT_PAGE_WRONG_PASSWORD = 4,        // the gateway refuses the user's name or password
    BOOT_PAGE_PROGRAM_KEY = 5,           // never shown
    BOOT_PAGE_CERTIFICATE_PASSWORD = 6,  // asks for the password of the phone's certificate
    BOOT_PAGE_USER_NAME = 7,             // asks for the user's name at the gateway
    BOOT_PAGE_PASSWORD = 8,              // asks for the user's password at the gateway
    BOOT_PAGE_NONE = 9,                  // the user need not do anything
};
inline std::atomic<int> bootScreenPage{BOOT_PAGE_NONE};
