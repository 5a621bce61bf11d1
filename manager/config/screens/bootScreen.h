// The screen that the phone shows while it starts: the logo, and below it two lines for whoever is at work.
//
//     bootStatusScreen->setLine(0, u"Updating Software:");
//     showBootStatusScreen();
#pragma once

#include <atomic>
#include <string_view>

#include "application/uimgr/services/status/statusAppScreen.h"

inline const StatusScreenPointer bootStatusScreen = std::make_shared<CStatusAppScreen>();
void showBootStatusScreen();  // also after each change; does nothing once the screen was removed

// From now on the phone has started, and nobody shows the screen again.
void removeBootStatusScreen();
inline std::atomic<bool> bootStatusScreenRemoved{false};

// Later only the VPN shows it again, while it mends its tunnel.
void borrowBootStatusScreen();
void returnBootStatusScreen();

// Nothing while somebody types a code there.
void showBootTexts(const ScreenText& line0, const ScreenText& line1);
void tBootLocalScreenAsciiLines(std::string_view line0, std::string_view line1 = {});
void showBootTextWrapped(std::string_view text);    // over both lines, as much as fits; the second follows the first
void showStatusTextWrapped(std::string_view text);  // the same, and gives the user time to read it
void bootScreenClear();                             // both lines, and who gets the keys

// Of the VPN screens that borrow this one.
enum BootScreenPage {
    BOOT_PAGE_FAILURE = 0,
    BOOT_PAGE_DETAILS = 1,
    BOOT_PAGE_ASLEEP = 2,
    BOOT_PAGE_WOKEN = 3,
    BOOT_PAGE_WRONG_PASSWORD = 4,
    BOOT_PAGE_PROGRAM_KEY = 5,
    BOOT_PAGE_CERTIFICATE_PASSWORD = 6,
    BOOT_PAGE_USER_NAME = 7,
    BOOT_PAGE_PASSWORD = 8,
    BOOT_PAGE_NONE = 9,
};
inline std::atomic<int> bootScreenPage{BOOT_PAGE_NONE};
