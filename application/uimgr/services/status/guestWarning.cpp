#include "application/uimgr/services/status/guestWarning.h"

#include <mutex>

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/timers/wdSafe.h"
#include "manager/data/setting.h"
#include "manager/resources/texts/textIds.h"

namespace {

constexpr int OK_KEY = 0;

Mutex mutex;
StatusScreenPointer warning;  // nullptr if not shown

int warningTimer() {
    static const int timer = wdCreateSafe();
    return timer;
}

void handleKey(int keyClass, int id) {
    if ((keyClass == KEY_CLASS_SOFT && id == OK_KEY) || (keyClass == KEY_CLASS_NAVIGATION && id == keyIndex(KEY_NavOk)))
        closeGuestWarningScreen();
}

}  // namespace

void startGuestWarningTimer() {
    closeGuestWarningScreen();
    const int minutes = 60 * setting<eDATA_GUESTDURATION>() - setting<eDATA_GUESTWARNING>();
    wdStartSafe(
        warningTimer(), std::chrono::minutes(minutes), [](intptr_t) { showGuestWarningScreen(); }, 0);
}

void showGuestWarningScreen() {
    const auto screen = std::make_shared<CStatusAppScreen>();
    screen->setTitle(TEXT_GUEST_LOGIN);
    screen->setLongLine(PROMPT_GUEST_LOGIN_ENDS_SOON);
    screen->setSKs(OK_KEY, SK_OK);
    screen->setDialOut(true);
    screen->setKeyHandler(handleKey);
    {
        std::lock_guard lock(mutex);
        warning = screen;
    }
    displayStatusAppScreenMsg(screen, ScreenPriority::notice);
}

void closeGuestWarningScreen() {
    wdCancelSafe(warningTimer());
    StatusScreenPointer shown;
    {
        std::lock_guard lock(mutex);
        shown.swap(warning);
    }
    removeStatusAppScreenMsg(shown);
}

bool isGuestWarningShown() {
    std::lock_guard lock(mutex);
    return warning != nullptr;
}
