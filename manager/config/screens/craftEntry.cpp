#include "manager/config/screens/craftEntry.h"

#include <string>

#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/craftCode.h"
#include "core/keys/keyCodes.h"
#include "core/messages/messages.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/resources/texts/textIds.h"
#include "platform/tables/rowFor.h"
#include "platform/tasks/taskLib.h"

namespace {

enum SoftKey { BACKSPACE, CLEAR, ENTER, CANCEL };
constexpr int KEY_LABELS[] = {SK_BACKSPACE, SK_CLEAR, SK_ENTER, SK_CANCEL};
constexpr size_t MAX_CODE_LENGTH = 7;

std::string code;  // the digits entered so far; only used by the task that shows the status screens
std::atomic<Deadline::Clock::time_point> lastKey;
std::atomic<bool> menuIsOpen{false};

std::u16string codeLabel() {
    DisplayLock lock;
    return languageText(TEXT_ACCESS_CODE);
}

void showCode() {
    bootStatusScreen->setLine(0, codeLabel() + u": " + std::u16string(code.size(), u'*'));
    showBootStatusScreen();
}

void leaveCodeEntry() {
    bootStatusScreen->setSKs({});
    craftActiveFlag = false;
    bootScreenSetStarHandler();
    showBootTexts(TEXT_STARTING, TEXT_STAR_TO_PROGRAM);
}

void tryCode() {
    menuIsOpen = openCraftMenu(craftAccessOf(code));
    code.clear();
    if (menuIsOpen)
        return;
    tAlert_send(ALERT_ERROR_TONE);
    showCode();
}

}  // namespace

void bootCraftKeyHandler(int keyClass, int id) {
    lastKey = Deadline::Clock::now();
    const bool isSoftKey = keyClass == KEY_CLASS_SOFT;
    if (isSoftKey && id == CANCEL)
        return leaveCodeEntry();
    if (id == KEY_Pound || (isSoftKey && id == ENTER))
        return tryCode();
    if (id >= KEY_NUM_0 && id <= KEY_NUM_9 && code.size() < MAX_CODE_LENGTH)
        code += static_cast<char>('0' + keyIndex(id));
    else if (isSoftKey && id == BACKSPACE && !code.empty())
        code.pop_back();
    else if (isSoftKey && id == CLEAR)
        code.clear();
    showCode();
}

void bootStarKeyHandler(int, int id) {
    if (id != KEY_Star)
        return;
    lastKey = Deadline::Clock::now();
    menuIsOpen = false;
    craftActiveFlag = true;
    code.clear();
    for (const SoftKey key : {BACKSPACE, CLEAR, ENTER, CANCEL})
        bootStatusScreen->setSKs(key, rowFor(KEY_LABELS, key));
    bootStatusScreen->setLine(1, NO_TEXT_ID);
    bootStatusScreen->setKeyMode(STATUS_KEYS_ALL);
    bootStatusScreen->setKeyHandler(bootCraftKeyHandler);
    showCode();
}

void waitForCraftEntry(int timeoutSeconds) {
    while (craftActiveFlag && taskDelay(100ms) == 0) {
        if (!menuIsOpen && Deadline::at(lastKey.load() + std::chrono::seconds(timeoutSeconds)).passed())
            leaveCodeEntry();
    }
}

void bootScreenSetStarHandler() {
    bootStatusScreen->setKeyMode(STATUS_KEYS_STAR);
    bootStatusScreen->setKeyHandler(bootStarKeyHandler);
}
