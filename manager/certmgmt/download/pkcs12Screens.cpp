#include "manager/certmgmt/download/pkcs12Screens.h"

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/text/widenedText.h"
#include "manager/certmgmt/modalScreen.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/resources/texts/textIds.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int MAX_PASSWORD_LENGTH = 32;
enum PasswordKey { BACKSPACE, CLEAR, ENTER, GIVE_UP };  // in the order in which the text editor shows them
enum FailureKey { RETRY = 0, CANCEL = 3 };

StatusScreenPointer screenSaying(const ScreenText& text) {
    const auto screen = std::make_shared<CStatusAppScreen>();
    screen->setStartupScreen(true);
    screen->setCraftAccess(bootStatusScreenRemoved);
    screen->setDialOut(bootStatusScreenRemoved);
    screen->setLine(0, text);
    return screen;
}

Answer answerOnPasswordScreen(int keyClass, int id) {
    const bool isSoft = keyClass == KEY_CLASS_SOFT;
    if (keyClass == TOUCH_Cancel || (isSoft && id == GIVE_UP))
        return Answer::no;
    const bool isOk = keyClass == KEY_CLASS_NAVIGATION && id == keyIndex(KEY_NavOk);
    return isOk || keyClass == TOUCH_Save || keyClass == TOUCH_Enter || (isSoft && id == ENTER) ? Answer::yes
                                                                                                : Answer::none;
}

Answer answerOnFailureScreen(int keyClass, int id) {
    const bool isSoft = keyClass == KEY_CLASS_SOFT;
    if (keyClass == TOUCH_Enter || (isSoft && id == RETRY))
        return Answer::yes;
    return keyClass == TOUCH_Back || (isSoft && id == CANCEL) ? Answer::no : Answer::none;
}

}  // namespace

std::string PKCS12_DisplayPwdScreen(IsUserBusy isUserBusy) {
    const auto screen = screenSaying(ScreenText(TEXT_PKCS_12_PASSWORD).inCurrentLanguage() + u"=");
    screen->setLine(1, PROMPT_USE_DIALPAD_FOR_TEXT_ENTRY);
    screen->setTextEntry(0, MAX_PASSWORD_LENGTH, true);
    screen->setEditSaveSK(false);
    screen->setSendDialKeys(true);
    const bool isStarting = !bootStatusScreenRemoved;  // after startup, only the VPN sets the boot screen's page
    if (isStarting)
        bootScreenPage = BOOT_PAGE_CERTIFICATE_PASSWORD;
    const Answer answer = showUntilAnswered(screen, ScreenPriority::aboveStart, answerOnPasswordScreen, isUserBusy);
    if (isStarting)
        bootScreenPage = BOOT_PAGE_NONE;
    return answer == Answer::yes ? narrowed(screen->getLineText(0)) : "";
}

bool PKCS12_DisplayFailureScreen(bool wasLastAttempt, IsUserBusy isUserBusy) {
    const auto screen = screenSaying(TEXT_INCORRECT_PASSWORD);
    if (wasLastAttempt) {
        displayStatusAppScreenMsg(screen, ScreenPriority::aboveStart);
        taskDelay(3s);
        removeStatusAppScreenMsg(screen);
        return false;
    }
    screen->setSKs(RETRY, SK_RETRY);
    screen->setSKs(CANCEL, SK_CANCEL);
    return showUntilAnswered(screen, ScreenPriority::aboveStart, answerOnFailureScreen, isUserBusy) == Answer::yes;
}
