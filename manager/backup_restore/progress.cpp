#include "manager/backup_restore/progress.h"

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/backupResults.h"
#include "core/messages/to/topLine.h"
#include "core/product/modelType.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/resources/texts/textIds.h"

namespace {

std::u16string inUsersLanguage(int text) {
    DisplayLock lock;
    return languageTextOrEmpty(text);
}

void show(MessageKind<TopLineText> field, int text, int seconds) {
    if (eModelType != MODELTYPE_NOTSET)
        sendToTask(TASK_TOPLINE, field, {inUsersLanguage(text), seconds});
}

}  // namespace

// Removes the result of the last restore, which is shown for half a minute and would hide this text.
void showBackupProgress(int text, int seconds) {
    show(TOP_LINE_RESTORE, NO_TEXT_ID, 0);
    show(TOP_LINE_PROGRESS, text, seconds);
}

void showRestoreProgress(int text, int seconds) {
    show(TOP_LINE_RESTORE, text, seconds);
}

void notifyOptions(MessageKind<> result) {
    sendToTask(TASK_OPTIONS, result);
}

void showAgentResult(int text) {
    constexpr int CREATE = 0, BACK = 3;
    const bool offersCreate = text == PROMPT_NO_GREETINGS_FILE_FOUND_PRESS_CREATE;
    const auto screen = std::make_shared<CStatusAppScreen>();
    screen->setLongLine(text);
    screen->setDialOut(true);
    screen->setKeyMode(STATUS_KEYS_ALL);
    screen->setSKs(BACK, SK_BACK);
    if (offersCreate)
        screen->setSKs(CREATE, SK_CREATE);
    screen->setKeyHandler([offersCreate, shown = std::weak_ptr(screen)](int keyClass, int key) {
        const bool creates = offersCreate && key == CREATE;
        if (keyClass != KEY_CLASS_SOFT || (key != BACK && !creates))
            return;
        removeStatusAppScreenMsg(shown.lock());
        if (creates)
            notifyOptions(CREATE_GREETING);
    });
    displayStatusAppScreenMsg(screen, ScreenPriority::notice, SHORT_NOTICE_SECONDS);
}
