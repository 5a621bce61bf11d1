#include "application/uimgr/loginNotice.h"

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/push/pushPort.h"
#include "application/browser/browserFacts.h"
#include "application/calllog/callLogData.h"
#include "application/uimgr/services/focusRequests.h"
#include "core/locks/bootSemaphores.h"
#include "core/log/eventLog.h"
#include "core/messages/applicationIds.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/messages/to/callLog.h"
#include "core/messages/to/uiManager.h"
#include "manager/audio/audio/push/audioPush.h"
#include "manager/data/backupFlags.h"
#include "manager/data/dataMgr.h"
#include "manager/data/phoneUser.h"
#include "manager/ras/login/storedCredentials.h"

namespace {

constexpr std::chrono::seconds PATIENCE{10};

bool report(MessageKind<> kind) {
    sendToTask(TASK_BACKUPRESTORE, kind);  // before what the others then ask of it
    for (const int task : {TASK_ADDRBK, TASK_OPTIONS, TASK_SUBSCRIBE})
        sendToTask(task, kind);
    return sendToTask(TASK_PHONE, kind);
}

// Whoever comes next begins at the phone screen. The menu leaves by itself.
void closeApplications() {
    for (const int application : {UIAPP_CONTACTS, UIAPP_CALLLOG, UIAPP_WEB})
        releaseFocus(application);
}

// He may have left without logging off: his pages, his logins to them and his menu would still be open.
void forgetFormerUser() {
    wb_cancel_and_clear_credentials();
    for (const int task : {TASK_WBMONITOR, TASK_OPTIONS})
        sendToTask(task, USER_LOGGED_OFF);
    closeApplications();
}

void enterUnnamed(bool keepAppearances) {
    if (!CCallMgr::IsNativeMode()) {
        userIsLeaving();  // he has not logged off if his server has refused him, perhaps only for a moment
        forgetFormerUser();
        sendToTask(TASK_CALLLOG, USER_LOGGED_OFF);
    }
    storePreviousCredentials({});
    CCallMgr::EnterNativeMode();
    if (!keepAppearances)
        CCallMgr::ResetAllCAs();
    report(UNNAMED_LOGGED_IN);
}

// True when the phone application must first take over the buttons.
bool enterNamed(bool changed, bool keepAppearances, bool offHook) {
    userIsLoggedIn = true;
    CCallMgr::LeaveNativeMode();
    if (!changed) {
        if (!keepAppearances)
            CCallMgr::ResetAllCAs();
        report(OLD_USER_LOGGED_IN);
        return false;
    }
    if (!offHook)
        CCallMgr::forgetCalls();
    forgetFormerUser();
    userIsLeaving();
    CCallLogData::instance().forgetUser();
    sendToTask(TASK_CALLLOG, CALL_LOG_CHANGED);
    return report(NEW_USER_LOGGED_IN);
}

}  // namespace

void LoginNotice::begin(bool keepAppearances, bool offHook) {
    if (m_patienceEnds)
        finish();
    m_user = currentCredentials();
    if (!m_user.extension.empty()) {
        if (enterNamed(m_user != previousCredentials(), keepAppearances, offHook)) {
            m_patienceEnds = Clock::now() + PATIENCE;
            return;
        }
    } else if (m_user.password.empty()) {
        enterUnnamed(keepAppearances);
    }
    finish();
}

void LoginNotice::buttonsTakenOver() {
    if (!m_patienceEnds)
        return;
    finish();
    CCallMgr::RestorePhoneScreen();
}

void LoginNotice::logOff() {
    m_user = {};  // the last login that was complete still counts as the last
    if (m_patienceEnds)
        finish();
    userIsLoggedIn = false;
    closeApplications();
    closePushPort();
    sendToTask(TASK_AUDIO, STOP_AUDIO_PUSH);  // the next one need not hear what was said to him
}

void LoginNotice::checkTime(Clock::time_point now) {
    if (!m_patienceEnds || now < *m_patienceEnds)
        return;
    logWarning("tPhone does not take over the buttons of the new user");
    finish();
}

// Registration waits for the semaphore, so it is given whatever happened before.
void LoginNotice::finish() {
    m_patienceEnds.reset();
    if (!m_user.extension.empty()) {
        storePreviousCredentials(m_user);
        openPushPort();
    }
    semGive(bootSemaphores.semButtonLabels);
}
