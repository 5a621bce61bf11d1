#include "manager/autologin/autoLoginApp.h"

#include <utility>

#include "application/53xx/phone/callMgr.h"
#include "application/uimgr/services/stationLock.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/alert.h"
#include "core/messages/to/audio.h"
#include "core/messages/to/parser.h"
#include "manager/data/backupFlags.h"
#include "manager/data/phoneUser.h"
#include "manager/data/setting.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/login/userChange.h"
#include "manager/ras/rasComm.h"

namespace {

using Type = SignOnCommand::Type;

enum RegisteredMode { ANY_USER = 1, ONLY_THE_SAME_USER = 2 };
enum DisconnectAction { LOG_OUT = 1, LOCK = 2 };

// Being off hook is not treated as a call: a headset may be on all day.
bool hasNoCall() {
    return CCallMgr::calls().AllCallsIdle();
}

bool hasUser() {
    return CRASComm::getInstance()->isRegistered() && phoneUser() != PhoneUser::nobody;
}

bool isLoggedIn(const Credentials& credentials) {
    return hasUser() && phoneUser() == PhoneUser::owner && credentials == currentCredentials();
}

bool waitUntil(const std::function<bool()>& condition, Deadline deadline) {
    while (!condition())
        if (deadline.passed() || taskDelay(100ms) != 0)
            return false;
    return true;
}

// Dials the code and, after a pause, the user's extension and password. Stops at a character that is not on the dial
// pad.
void dialWithCredentials(std::string_view code) {
    const Credentials user = currentCredentials();
    for (const char key : std::string(code) + "," + user.extension + "#" + user.password + "#") {
        const size_t index = DIAL_PAD.find(key);
        if (index == DIAL_PAD.npos && key != ',')
            return logFailure("SSO - A sequence holds something that cannot be dialled");
        if (key != ',')
            for (const bool pressed : {true, false})
                sendToTask(TASK_PPARSE, DIAL_PAD_REQUEST, {static_cast<int>(index), pressed});
        if (taskDelay(key == ',' ? 1s : 250ms) != 0)
            return;
    }
}

void runDisconnectScript() {
    const std::string script = setting<eDATA_SSO_DISCONNECT_FACS>();
    for (size_t begin = 0; (begin = script.find_first_not_of(',', begin)) != script.npos;) {
        const size_t end = script.find(',', begin);
        dialWithCredentials(script.substr(begin, end - begin));
        if (!waitUntil(hasNoCall, 10s)) {
            sendToTask(TASK_AUDIO, SPEAKER_OFF);
            taskDelay(1s);
        }
        begin = end;
    }
}

// Presses the button that the server has configured for this. Without such a button, the phone locks itself. Returns
// false if it is not possible now.
bool requestLock(bool locked) {
    constexpr int STATION_LOCK = 300;
    const int button = CCallMgr::FindButtonByFeature(STATION_LOCK);
    if (button == NO_BUTTON) {
        lockStation(locked);
        return true;
    }
    if (CUIMgr::getInstance()->getFocusApp() == UIAPP_CRAFT || !hasNoCall())
        return false;
    CCallMgr::pressButton(button);
    if (!locked)
        dialWithCredentials("");
    return true;
}

}  // namespace

void AutoLoginApp::beginSession() {
    m_state = State::signedOff;
    m_queued.reset();
}

void AutoLoginApp::verifyAndRun(const SignOnCommand& command) {
    if (m_state == State::loggingIn || m_state == State::loggingOut)
        return m_respond(SignOnResponse::stillWorking);
    if (m_state == State::signedOff && command.type != Type::login)
        return m_respond(SignOnResponse::notLoggedIn);
    if (!hasNoCall())
        return handleDuringCall(command);
    switch (command.type) {
        case Type::login:
            return logIn(command.credentials);
        case Type::logout:
            return logOut();
        case Type::lock:
        case Type::unlock:
            return setLocked(command.type == Type::lock);
        case Type::featureCode:
            return dialWithCredentials(command.featureCode);
        case Type::unknown:
            return;
    }
}

void AutoLoginApp::handleDuringCall(const SignOnCommand& command) {
    if (m_queued)
        return m_respond(SignOnResponse::stillWorking);
    if (command.type == Type::lock || command.type == Type::unlock)
        return setLocked(command.type == Type::lock);
    if (command.type == Type::featureCode)
        return logNotice("SSO - The phone has a call. Cannot run FAC commands.");
    if (command.type == Type::login && isLoggedIn(command.credentials))
        return logIn(command.credentials);
    m_queued = command;
    m_respond(SignOnResponse::busy);
}

void AutoLoginApp::RunCmds() {
    if (m_queued && hasNoCall())
        verifyAndRun(*std::exchange(m_queued, std::nullopt));
}

void AutoLoginApp::logIn(const Credentials& credentials) {
    constexpr size_t MAX_EXTENSION_LENGTH = 14, MAX_PASSWORD_LENGTH = 13;
    if (credentials.extension.empty() || credentials.extension.size() > MAX_EXTENSION_LENGTH ||
        !isDialable(credentials.extension) || credentials.password.empty() ||
        credentials.password.size() > MAX_PASSWORD_LENGTH)
        return m_respond(SignOnResponse::notRegistered);
    if (isLoggedIn(credentials)) {
        m_state = State::signedOn;
        m_extension = credentials.extension;
        return m_respond(SignOnResponse::registered);
    }
    const bool ownerReturns = phoneUser() == PhoneUser::guest && credentials == ownerCredentials();
    if (hasUser() && !ownerReturns && setting<eDATA_SSO_REGISTERED_MODE>() == ONLY_THE_SAME_USER)
        return m_respond(SignOnResponse::notRegistered);
    if (hasUser() && !ownerReturns && !setUserDataAside())
        return m_respond(SignOnResponse::notRegistered);
    m_state = State::loggingIn;
    m_extension = credentials.extension;
    changeUser({UserChangeReason::signOn, credentials});
    sendToTask(TASK_ALERT, ALERT_FEEDBACK);
}

void AutoLoginApp::logOut() {
    m_state = State::loggingOut;
    lockStation(false);
    changeUser({UserChangeReason::signOff});
}

// Sends the response only on failure. UpdateCmdStatus() sends it when the phone has been locked or unlocked.
void AutoLoginApp::setLocked(bool locked) {
    if (CCallMgr::IsStationLocked() == locked)
        return m_respond(locked ? SignOnResponse::locked : SignOnResponse::unlocked);
    const auto hasWorked = [locked] { return CCallMgr::IsStationLocked() == locked; };
    if (setting<eDATA_SSO_LOCK_SYNC>() == 0 || !requestLock(locked) || !waitUntil(hasWorked, 3s))
        m_respond(locked ? SignOnResponse::notLocked : SignOnResponse::notUnlocked);
}

void AutoLoginApp::UpdateCmdStatus(SignOnEvent event) {
    const bool loggingIn = m_state == State::loggingIn;
    switch (event) {
        case SignOnEvent::registered:
        case SignOnEvent::rejected: {
            const bool registered = event == SignOnEvent::registered;
            // If the call server was only unavailable for a while, the user stays signed on at the computer.
            const bool staysSignedOn =
                m_state == State::signedOn && (!registered || currentCredentials().extension == m_extension);
            m_state = staysSignedOn || (loggingIn && registered) ? State::signedOn : State::signedOff;
            if (loggingIn)
                m_respond(registered ? SignOnResponse::registered : SignOnResponse::notRegistered);
            return;
        }
        case SignOnEvent::unregistered:
            if (!loggingIn)
                m_state = State::signedOff;
            return m_respond(SignOnResponse::unregistered);
        case SignOnEvent::locked:
            return m_respond(SignOnResponse::locked);
        case SignOnEvent::unlocked:
            return m_respond(SignOnResponse::unlocked);
        default:
            return;
    }
}

void AutoLoginApp::HandlePCLinkDown() {
    if (m_state != State::signedOn || !waitUntil(hasNoCall, Deadline::never()))
        return;
    m_queued.reset();
    const int action = setting<eDATA_SSO_DISCONNECT_ACTION>();
    if (action == LOCK) {
        logNotice("SSO - PC Link is down. Locking the station.");
        setLocked(true);
    } else if (action == LOG_OUT) {
        logNotice("SSO - PC Link is down. Unregistering.");
        runDisconnectScript();
        logOut();
    }
}
