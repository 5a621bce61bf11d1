#include "manager/config/screens/bootScreen.h"

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/text/widenedText.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/graphics/surface/qtSurface.h"
#include "manager/graphics/surface/textFit.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int MARGIN = 5;  // on both sides of a line

std::atomic<bool> isBorrowed{false};

size_t unitsOnFirstLine(std::u16string_view text) {
    DisplayLock lock;
    CQTSurface::getInstance()->ResetFontSize();
    return unitsThatFit(text, CViewManager::getInstance()->getCurrentLayout().localLine[0].width() - 2 * MARGIN);
}

}  // namespace

void showBootStatusScreen() {
    if (bootStatusScreenRemoved && !isBorrowed)
        return;
    bootStatusScreen->setStartupScreen(true);
    displayStatusAppScreenMsg(bootStatusScreen, ScreenPriority::start);
}

void removeBootStatusScreen() {
    bootStatusScreenRemoved = true;
    if (!isBorrowed)
        removeStatusAppScreenMsg(bootStatusScreen);
}

void borrowBootStatusScreen() {
    isBorrowed = true;
}

void returnBootStatusScreen() {
    if (isBorrowed.exchange(false) && bootStatusScreenRemoved)
        removeStatusAppScreenMsg(bootStatusScreen);
}

void showBootTexts(const ScreenText& line0, const ScreenText& line1) {
    if (craftActiveFlag)
        return;
    bootStatusScreen->setLine(0, line0);
    bootStatusScreen->setLine(1, line1);
    showBootStatusScreen();
}

void tBootLocalScreenAsciiLines(std::string_view line0, std::string_view line1) {
    showBootTexts(widened(line0), widened(line1));
}

void showBootTextWrapped(std::string_view text) {
    if (bootStatusScreenRemoved)
        return;
    const std::u16string whole = widened(text);
    const size_t onFirstLine = unitsOnFirstLine(whole);
    showBootTexts(whole.substr(0, onFirstLine), NO_TEXT_ID);
    showBootTexts(whole.substr(0, onFirstLine), whole.substr(onFirstLine));
}

void showStatusTextWrapped(std::string_view text) {
    showBootTextWrapped(text);
    if (!bootStatusScreenRemoved)
        taskDelay(2s);  // time to read it
}

void bootScreenClear() {
    bootStatusScreen->setKeyHandler(nullptr);
    showBootTexts(NO_TEXT_ID, NO_TEXT_ID);
}
