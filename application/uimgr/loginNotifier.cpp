#include "application/uimgr/loginNotifier.h"

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/push/pushPort.h"
#include "application/browser/browserQueries.h"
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

constexpr std::chrono::seconds TIMEOUT{10};

// Returns false if "tPhone" could not be notified.
bool notifyApplications(MessageKind<> kind) {
    sendToTask(TASK_BACKUPRESTORE, kind);  // first, since the other tasks react by sending requests to it
    for (const int task : {TASK_ADDRBK, TASK_OPTIONS, TASK_SUBSCRIBE})
        sendToTask(task, kind);
    return sendToTask(TASK_PHONE, kind);
}

// The next user starts at the phone screen. The menu closes automatically.
void closeApplications() {
    for (const int application : {UIAPP_CONTACTS, UIAPP_CALLLOG, UIAPP_WEB})
        releaseFocus(application);
}

// The previous user may not have logged off. Then their web pages, web logins and menu are still open.
void clearPreviousUser() {
    wb_cancel_and_clear_credentials();
    for (const int task : {TASK_WBMONITOR, TASK_OPTIONS})
        sendToTask(task, USER_LOGGED_OFF);
    closeApplications();
}

// The phone has registered without a user ("unnamed"), with a single call appearance ("native mode").
void enterUnnamed(bool keepCalls) {
    if (!CCallMgr::IsNativeMode()) {
        userIsLeaving();  // a user whom the server has refused, perhaps only temporarily, has not logged off
        clearPreviousUser();
        sendToTask(TASK_CALLLOG, USER_LOGGED_OFF);
    }
    userIsLoggedIn = false;  // the call server can withdraw the extension without a log-off
    storePreviousCredentials({});
    CCallMgr::EnterNativeMode();
    if (!keepCalls)
        CCallMgr::ResetAllCAs();
    notifyApplications(REGISTERED_WITHOUT_USER);
}

// Returns true if "tPhone" is setting up the buttons of another user, so that registration must wait.
bool enterNamed(bool isAnotherUser, bool keepCalls, bool isOffHook) {
    userIsLoggedIn = true;
    CCallMgr::LeaveNativeMode();
    if (!isAnotherUser) {
        if (!keepCalls)
            CCallMgr::ResetAllCAs();
        notifyApplications(OLD_USER_LOGGED_IN);
        return false;
    }
    if (!isOffHook)
        CCallMgr::discardCalls();
    clearPreviousUser();
    userIsLeaving();
    CCallLogData::instance().clearUser();
    sendToTask(TASK_CALLLOG, CALL_LOG_CHANGED);
    return notifyApplications(NEW_USER_LOGGED_IN);
}

}  // namespace

void LoginNotifier::onRegistered(bool keepCalls, bool isOffHook) {
    if (m_deadline)
        finish();
    m_user = currentCredentials();
    if (!m_user.extension.empty()) {
        if (enterNamed(m_user != previousCredentials(), keepCalls, isOffHook)) {
            m_deadline = Clock::now() + TIMEOUT;
            return;
        }
    } else if (m_user.password.empty()) {
        enterUnnamed(keepCalls);
    }
    finish();
}

void LoginNotifier::onButtonsReady() {
    if (!m_deadline)
        return;
    finish();
    CCallMgr::RestorePhoneScreen();
}

void LoginNotifier::onLogOff() {
    m_user = {};  // so that finish() does not store an incomplete login
    if (m_deadline)
        finish();
    userIsLoggedIn = false;
    closeApplications();
    closePushPort();
    sendToTask(TASK_AUDIO, STOP_AUDIO_PUSH);  // the next user must not hear what was meant for this one
}

void LoginNotifier::checkDeadline(Clock::time_point now) {
    if (!m_deadline || now < *m_deadline)
        return;
    logWarning("tPhone does not take over the buttons of the new user");
    finish();
}

// Always gives the semaphore, since registration may be waiting for it.
void LoginNotifier::finish() {
    m_deadline.reset();
    if (!m_user.extension.empty()) {
        storePreviousCredentials(m_user);
        openPushPort();
    }
    semGive(bootSemaphores.semButtonLabels);
}
