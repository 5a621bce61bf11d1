#include "manager/config/link/dot1x/credentialsScreen.h"

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keyCodes.h"
#include "core/sendToTask.h"
#include "manager/data/CDataMgr.h"
#include "manager/data/store/settingText.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/display/displayState.h"
#include "manager/resources/texts/textIds.h"

namespace {

constexpr int PRIORITY = 1000;  // before the boot screen
enum Line { IDENTITY, PASSWORD };
enum SoftKey { BACKSPACE, CLEAR, ENTER, CANCEL };

const StatusScreenPointer& screen() {
    static const auto& only = *new StatusScreenPointer(std::make_shared<CStatusAppScreen>());
    return only;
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
    displayStatusAppScreenMsg(screen(), PRIORITY);
}

// True when the settings have room for both.
bool keepCredentials() {
    CDataMgr& settings = *CDataMgr::getInstance();
    return settings.setValue_str(eDATA_DOT1XID, narrowed(screen()->getLineText(IDENTITY)), SET_BY_APP) &&
           settings.setValue_str(eDATA_DOT1XPSWD, narrowed(screen()->getLineText(PASSWORD)), SET_BY_APP);
}

void takeKey(int keyClass, int id) {
    const int line = screen()->getSelectedAppLine();
    if (keyClass == KEY_CLASS_NAVIGATION && (id == keyIndex(KEY_NavUp) || id == keyIndex(KEY_NavDown)))
        return select(line == IDENTITY ? PASSWORD : IDENTITY);
    if (keyClass != KEY_CLASS_SOFT)
        return;
    if (id == CANCEL)
        return removeDot1xCredentialsScreen();
    if (id != ENTER)
        return;
    if (line == IDENTITY)
        return select(PASSWORD);
    if (!keepCredentials()) {
        sendToTask(TASK_ALERT, mtALERT, stERRORTONE);
        return select(IDENTITY);
    }
    removeDot1xCredentialsScreen();
    dot1xCredentialsTyped = true;
}

}  // namespace

void showDot1xCredentialsScreen() {
    if (displayState.credentialsScreenShown.exchange(true))
        return;
    constexpr int TEXT_ENTRY_LINE = 133, PASSWORD_ENTRY_LINE = 135;
    CStatusAppScreen& entry = *screen();
    entry.setTitle(u"802.1X");
    entry.setLine(IDENTITY, entryLine(TEXT_ENTRY_LINE, TEXT_USER_ID));
    entry.setLine(PASSWORD, entryLine(PASSWORD_ENTRY_LINE, TEXT_PASSWORD));
    const std::string identity = CDataMgr::getInstance()->getValue_str(eDATA_DOT1XID);
    entry.setLineText(IDENTITY, std::u16string(identity.begin(), identity.end()));
    entry.setTextEntry(true);
    entry.setKeyHandler(takeKey);
    select(IDENTITY);
}

void removeDot1xCredentialsScreen() {
    if (displayState.credentialsScreenShown.exchange(false))
        removeStatusAppScreenMsg(screen());
}
