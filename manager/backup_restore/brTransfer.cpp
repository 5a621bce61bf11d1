#include "manager/backup_restore/brTransfer.h"

#include <optional>
#include <utility>

#include "core/messages/inbox.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/messages/to/backup.h"
#include "core/messages/to/backupResults.h"
#include "manager/backup_restore/greetingBackup.h"
#include "manager/backup_restore/progress.h"
#include "manager/backup_restore/reportUpload.h"
#include "manager/backup_restore/userBackup.h"
#include "manager/data/backupFlags.h"
#include "manager/ras/ccms/serverStimuli.h"
#include "manager/ras/registration/rasDelegates.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr MessageKind<> FILE_NAMED_BY_SERVER{mtBRREQUEST, stBRFILENAME};
constexpr MessageKind<int> SERVER_RING_PATTERN{mtBRREQUEST, stBRRINGPATTERN};
constexpr MessageKind<> REGISTRATION_ENDED{mtBRREQUEST, stBRRESET};
constexpr MessageKind<> USER_HAS_LEFT{1002};

DataOwner& dataOwner() {
    static NeverDestroyed<DataOwner> owner;
    return *owner;
}

class CBRTransfer {
public:
    int run() {
        removeAdminMenu();  // it is fetched again at each login
        return m_inbox.serve({.handle = [this](const TaskMessage& message) { return handle(message); }});
    }

private:
    bool handle(const TaskMessage& message) {
        if (const auto typed = message.get(BACKUP_LOGIN_TYPED)) {
            handleTypedLogin(*typed);
            return true;
        }
        if (message.is(BACK_UP_FOR_USER) || isRestore(message))
            m_server.allowLoginPrompt();
        const bool wasLoginPromptOpen = m_server.isLoginPromptOpen();
        if (!handleRequest(message) && !handleEvent(message))
            return false;
        if (!wasLoginPromptOpen && m_server.isLoginPromptOpen())
            m_requestAwaitingLogin = message;
        return true;
    }

    bool handleRequest(const TaskMessage& message) {
        if (message.is(BACK_UP_USER_DATA) || message.is(BACK_UP_SILENTLY))
            backUpOnceForQueuedRequests(message);
        else if (message.is(BACK_UP_FOR_USER))
            m_userData.backUp(UserBackup::Reason::byUser);
        else if (isRestore(message))
            restore(message);
        else if (message.is(RESTORE_LOCAL_USER_DATA))
            m_userData.restoreDataSetAside();
        else if (message.is(TRY_BACKUPS_AGAIN))
            tryAgain();
        else if (message.is(FETCH_ADMIN_MENU))
            notifyOptions(fetchAdminMenu() ? ADMIN_MENU_DONE : ADMIN_MENU_FAILED);
        else if (message.is(BACK_UP_GREETINGS))
            m_greetings.backUp();
        else if (const auto kind = message.get(UPLOAD_REPORT))
            handleReport(*kind, m_server);
        else
            return false;
        return true;
    }

    bool handleEvent(const TaskMessage& message) {
        if (message.is(OLD_USER_LOGGED_IN) || message.is(NEW_USER_LOGGED_IN) || message.is(REGISTERED_WITHOUT_USER))
            m_userData.onLogin(message.is(NEW_USER_LOGGED_IN));
        else if (const auto pattern = message.get(SERVER_RING_PATTERN))
            m_userData.SetServerRingPattern(*pattern);
        else if (message.is(REGISTRATION_ENDED) || message.is(STOP_ASKING_FOR_BACKUP_LOGIN))
            abort();
        else if (message.is(USER_HAS_LEFT))
            m_userData.uploadDataOfAbsentUsers();
        else if (message.is(FILE_NAMED_BY_SERVER))
            restoreNamedFile();
        else if (message.is(CLOCK_FIRST_SET))
            applySnmpSettings();
        else
            return false;
        return true;
    }

    void tryAgain() {
        Retries& retries = m_server.retries();
        if (!retries.beginRound())
            return;
        const bool hasUserData = m_userData.tryAgain(), hasGreetings = m_greetings.tryAgain();
        if (m_lacksAdminMenu && fetchAdminMenu())
            notifyOptions(ADMIN_MENU_DONE);
        retries.endRound(hasUserData && hasGreetings && !m_lacksAdminMenu);
    }

    void abort() {
        m_lacksAdminMenu = false;
        m_server.closeLoginPrompt();
        m_requestAwaitingLogin.reset();
        m_userData.ResetFlags();
    }

    void handleTypedLogin(const BackupServerLogin& user) {
        m_server.logIn(user);
        const auto message = std::exchange(m_requestAwaitingLogin, std::nullopt);
        if (message && user.login.areComplete())
            handle(*message);
    }

    // One backup serves all consecutive requests in the queue.
    void backUpOnceForQueuedRequests(const TaskMessage& first) {
        bool isSilent = first.is(BACK_UP_SILENTLY), isInRow = true;
        m_inbox.dispatchPending([&](const TaskMessage& next) {
            isInRow &= next.is(BACK_UP_USER_DATA) || next.is(BACK_UP_SILENTLY);
            isSilent &= !isInRow || next.is(BACK_UP_SILENTLY);
            return isInRow;
        });
        m_userData.backUp(isSilent ? UserBackup::Reason::silent : UserBackup::Reason::automatic);
    }

    static bool isRestore(const TaskMessage& request) {
        return request.is(RESTORE_USER_DATA) || request.is(RESTORE_FOR_USER) || request.is(RETRIEVE_GREETINGS);
    }

    void restore(const TaskMessage& request) {
        using enum UserBackup::RestoreMode;
        if (request.is(RETRIEVE_GREETINGS))
            m_greetings.retrieve();
        else
            m_userData.restore(request.is(RESTORE_FOR_USER) ? replace : merge);
        notifyOptions(RESTORE_IS_OVER);
    }

    void restoreNamedFile() {
        if (is_backup_url_http() && dataOwner().serverFileName())
            restore(RESTORE_USER_DATA);
    }

    bool fetchAdminMenu() {
        constexpr int ADMIN_MENU = 3;  // a value of LASTBKRESTOP
        if (setting<eDATA_AMADMIN>().empty())
            return false;
        setSetting<eDATA_LASTBKRESTOP>(ADMIN_MENU);
        const FileResponse file = m_server.get({.name = "VelorMenuAdmin.txt", .isAdminMenu = true});
        const auto menu = parseAdminMenu(file.content);
        m_lacksAdminMenu = !menu;  // the phone then keeps the previous menu
        if (m_lacksAdminMenu)
            m_server.retries().retrySoon();
        return menu && updateAMAdminData(*menu);
    }

    Inbox m_inbox{TASK_BACKUPRESTORE};
    BackupServer m_server;
    UserBackup m_userData{m_server, dataOwner()};
    GreetingBackup m_greetings{m_server};
    bool m_lacksAdminMenu = false;
    std::optional<TaskMessage> m_requestAwaitingLogin;  // a request that waits for the user to type a login
};

}  // namespace

int tBackupRestore() {
    return CBRTransfer().run();
}

void bindBackupDelegates() {
    userIsLeaving.bind([] {
        dataOwner().saveAndClearUser();
        sendToTask(TASK_BACKUPRESTORE, USER_HAS_LEFT);  // after the backups that are already in the queue
    });
    greetingsOfNewAgent.bind(loadGreetings);
    setUserDataAside.bind([] { return dataOwner().saveForReturn(); });
    dropWaitingBackup.bind([] { sendToTask(TASK_BACKUPRESTORE, REGISTRATION_ENDED); });
    setServerRingPattern.bind([](int index) { sendToTask(TASK_BACKUPRESTORE, SERVER_RING_PATTERN, index); });
    setCallServerBackupFile.bind([](const std::string& name, BackupFileEvent event) {
        dataOwner().SetCallServerFileName(name);
        if (event == BackupFileEvent::CHANGED)
            sendToTask(TASK_BACKUPRESTORE, FILE_NAMED_BY_SERVER);
    });
}
