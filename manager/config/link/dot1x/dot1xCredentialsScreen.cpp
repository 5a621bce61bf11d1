#include "manager/config/link/dot1x/dot1xCredentialsScreen.h"

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/alert.h"
#include "core/text/widenedText.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/resources/texts/textIds.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

enum Line { IDENTITY, PASSWORD };
constexpr D_SOFTKEY SOFT_KEYS[] = {{SOFTKEY_BACKSPACE}, {SOFTKEY_ENTER},  {SOFTKEY_CANCEL},
                                   {SOFTKEY_CLEAR},     {SOFTKEY_SYMBOL}, {SOFTKEY_EDIT_TYPE}};

const StatusScreenPointer& screen() {
    static NeverDestroyed<StatusScreenPointer> only(std::make_shared<CStatusAppScreen>());
    return *only;
}

const StatusScreenPointer& refusalScreen() {
    static NeverDestroyed<StatusScreenPointer> only(std::make_shared<CStatusAppScreen>());
    return *only;
}

void removeCredentialsScreen() {
    dot1xInput = false;
    if (dot1xCredentialsShown.exchange(false))
        removeStatusAppScreenMsg(screen());
}

StatusLineRecord entryLine(int lineMode, int label) {
    StatusLineRecord line;
    line.lineMode = lineMode;
    DisplayLock lock;
    line.fields[0].setText((std::u16string(languageText(label)) + u":").c_str());
    return line;
}

void select(Line line) {
    screen()->setSelectedAppLine(line);
    displayStatusAppScreenMsg(screen(), ScreenPriority::urgent);
}

// Returns false if the name or the password is too long for its setting.
bool storeCredentials() {
    return setSetting<eDATA_DOT1XID>(narrowed(screen()->getLineText(IDENTITY))) &&
           setSetting<eDATA_DOT1XPSWD>(narrowed(screen()->getLineText(PASSWORD)));
}

void handleKey(int keyClass, int id) {
    const int line = screen()->getSelectedAppLine();
    if (keyClass == KEY_CLASS_NAVIGATION && (id == keyIndex(KEY_NavUp) || id == keyIndex(KEY_NavDown)))
        return select(line == IDENTITY ? PASSWORD : IDENTITY);
    if (keyClass != KEY_CLASS_SOFT)
        return;
    if (SOFT_KEYS[id].nType == SOFTKEY_CANCEL)
        return removeCredentialsScreen();
    if (SOFT_KEYS[id].nType != SOFTKEY_ENTER)
        return;
    if (line == IDENTITY)
        return select(PASSWORD);
    if (!storeCredentials()) {
        sendToTask(TASK_ALERT, ALERT_ERROR_TONE);
        return select(IDENTITY);
    }
    removeCredentialsScreen();
    dot1xCredentialsTyped = true;
}

}  // namespace

void showDot1xCredentialsScreen(bool afterRefusal) {
    dot1xInput = true;
    if (dot1xCredentialsShown.exchange(true))
        return;
    CStatusAppScreen& entry = *screen();
    entry.setTitle(afterRefusal ? ScreenText(TEXT_802_1X_NOT_ACCEPTED) : ScreenText(u"802.1X"));
    entry.setLine(IDENTITY, entryLine(LINE_EDIT_USER, TEXT_USER_ID));
    entry.setLine(PASSWORD, entryLine(LINE_EDIT_USER_PASSWORD, TEXT_PASSWORD));
    entry.setLineText(IDENTITY, widened(setting<eDATA_DOT1XID>()));
    entry.setLineText(PASSWORD, u"");
    entry.setSKs(SOFT_KEYS);
    entry.setTextEntry(true);
    entry.setKeyHandler(handleKey);
    select(IDENTITY);
}

void showDot1xRefusal() {
    constexpr int SECONDS = 10;
    refusalScreen()->setTitle(TEXT_802_1X_NOT_ACCEPTED);
    refusalScreen()->setLine(0, TEXT_AUTHENTICATION_ERROR);
    refusalScreen()->setBlockMode(true);
    displayStatusAppScreenMsg(refusalScreen(), ScreenPriority::urgent, SECONDS);
}

void removeDot1xScreens() {
    removeCredentialsScreen();
    removeStatusAppScreenMsg(refusalScreen());
}
