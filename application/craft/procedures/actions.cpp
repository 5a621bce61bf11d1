#include "application/craft/procedures/actions.h"

#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/labels/labelFiles.h"
#include "application/53xx/phone/labels/labelStore.h"
#include "application/53xx/phone/screen/logOut.h"
#include "application/calllog/callLogData.h"
#include "application/contacts/book/contactBook.h"
#include "application/contacts/book/favorites.h"
#include "application/craft/craftMessages.h"
#include "application/craft/noticeScreen.h"
#include "application/options/greetings/agentGreetings.h"
#include "application/uimgr/services/focusRequests.h"
#include "bsp/dspg/src/debugAccess.h"
#include "bsp/dspg/src/rltkAdaptor.h"
#include "core/log/eventLog.h"
#include "core/messages/applicationIds.h"
#include "core/process/directories.h"
#include "core/process/reboot.h"
#include "core/timers/messageTimer.h"
#include "manager/audio/tuning/patchFile.h"
#include "manager/config/attach/leaseSettings.h"
#include "manager/config/dhcp/dhcpV6Lease.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/data/backupFlags.h"
#include "manager/data/dataMgr.h"
#include "manager/data/phoneUser.h"
#include "manager/data/serviceState.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/maint/ssh/sshdManager.h"
#include "manager/provisioning/keptSettings.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/uplink/ccmsUplink.h"

namespace {

struct Action {
    int title;
    int prompt;
    int key;
    void (*act)();
    int notice = NO_TEXT_ID;  // shown during the work
};

void restart() {
    releaseFocus(UIAPP_CRAFT);
    rebootInTask("User initiated REBOOT CAction::keyParser");
}

// Stores whether a port is mirrored, since the phone's network switch loses this at a restart.
void storePortMirror() {
    int from = PC_PORT, to = NETWORK_PORT;
    bool on = false;
    if (CRltkAdaptor::instance()->switchGetPortMirror(from, to, on) != 0)
        logWarning("The switch does not tell whether it mirrors a port");
    setSetting<eDATA_NVMIRROR>(on);
}

// Deletes the credentials first: without a user, no backup can mistake the missing data for deletions by the user.
void eraseUserData() {
    storeCurrentCredentials({});
    ContactBook::instance().erasePhoneContacts();
    writeFavorites({});
    CCallLogData::instance().clearUser();
    {
        CallUpdateLock lock;
        labelStore().wipe();
    }
    RESTORED_PHONE_LABELS.remove();
    RESTORED_MODULE_LABELS.remove();
    remove_tree(ABSENT_USERS);
    remove_tree(GREETING_FOLDER);
}

// Resets the settings last, so that the phone is still reachable and can be cleared again after a power failure.
void clearPhone() {
    removePatchFile();
    deleteKeptScripts();
    remove_tree("/VelorDir/customerdata/certs");
    eraseUserData();
    AuthDbg_SetSerialMode(SERIAL_FOR_MODULES);
    do_AuthFile_Clear();
    setLogToFile(false);
    ClearHostKey();
    ccms_send_terminal_type();
    CRltkAdaptor::instance()->switchSetPortMirror(NETWORK_PORT, PC_PORT, false);
    dhcpV6RemoveLeases();
    dhcpRemoveLeases();
    CDataMgr::getInstance()->reset(CDataMgr::RESET_CLEAR);
    if (!CDataMgr::getInstance()->commit())
        logFailure("The settings could not be cleared");
    restart();
}

void resetValues() {
    removePatchFile();
    AuthDbg_SetSerialMode(SERIAL_FOR_MODULES);
    CDataMgr::getInstance()->reset(CDataMgr::RESET_VALUES);
    storePortMirror();
    restart();
}

void restartPhone() {
    storePortMirror();
    restart();
}

// Does nothing before the phone has registered, since there is no user to log out.
void logOut() {
    if (craftActiveFlag || serviceState() < ServiceState::REGISTERED)
        return;
    releaseFocus(UIAPP_CRAFT);
    beginLogOut();
}

constexpr Action CLEAR = {TEXT_CLEAR_PROCEDURE, PROMPT_PRESS_CLEAR_AGAIN_TO_CONFIRM, SK_CLEAR, clearPhone,
                          TEXT_CLEARING_VALUES};
constexpr Action RESET = {TEXT_RESET_VALUES_PROCEDURE, PROMPT_PRESS_RESET_TO_CONFIRM, SK_RESET, resetValues};
constexpr Action RESTART = {TEXT_RESTART_PHONE_PROCEDURE, PROMPT_PRESS_RESTART_TO_CONFIRM, SK_RESTART, restartPhone};
constexpr Action LOG_OUT = {TEXT_LOGOUT_PROCEDURE, PROMPT_PRESS_LOG_OUT_AGAIN_TO_CONFIRM, SK_LOG_OUT, logOut};

class ActionScreen : public MenuScreen {
public:
    explicit ActionScreen(const Action& action) : m_action(action) {}

    MenuPage buildLines() override {
        if (m_isConfirmed)
            return {.title = m_action.title, .prompt = menuText(m_action.notice)};
        const MenuAction confirms = [this] { confirm(); };
        return {.title = m_action.title,
                .prompt = menuText(m_action.prompt),
                .keys = {suggestedKey(m_action.key, confirms), {}, {}, menuKey(SK_CANCEL, goesBack())},
                .confirm = confirms};
    }

    bool handle(const TaskMessage& message) override {
        if (message.is(ACT_ON_CONFIRMATION))
            m_action.act();
        return message.is(ACT_ON_CONFIRMATION);
    }

private:
    void confirm() {
        if (m_action.notice == NO_TEXT_ID)
            return m_action.act();
        m_isConfirmed = true;
        m_startTimer.start(NO_WAIT, TASK_CRAFT, ACT_ON_CONFIRMATION);
    }

    const Action& m_action;
    MessageTimer m_startTimer;
    bool m_isConfirmed = false;
};

}  // namespace

std::unique_ptr<MenuScreen> makeClearProcedure() {
    return std::make_unique<ActionScreen>(CLEAR);
}

std::unique_ptr<MenuScreen> makeResetProcedure() {
    return std::make_unique<ActionScreen>(RESET);
}

std::unique_ptr<MenuScreen> makeRestartProcedure() {
    return std::make_unique<ActionScreen>(RESTART);
}

std::unique_ptr<MenuScreen> makeLogoutProcedure() {
    if (phoneUser() == PhoneUser::driveUser)
        return std::make_unique<NoticeScreen>(TEXT_APPLICATION_CONFLICT, menuText(PROMPT_REMOVE_USB_TO_LOG_OUT),
                                              SK_EXIT);
    return std::make_unique<ActionScreen>(LOG_OUT);
}
