#include "manager/ras/registration/userLogin.h"

#include <utility>

#include "core/log/eventLog.h"
#include "core/product/modelType.h"
#include "manager/data/dataMgr.h"
#include "manager/data/phoneUser.h"
#include "manager/data/serviceState.h"
#include "manager/data/setting.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/login/userSwitch.h"
#include "manager/ras/registration/rasEndpoint.h"
#include "manager/ras/registration/rasQuestions.h"
#include "manager/ras/transport/signallingProtocol.h"
#include "manager/ras/transport/transportAddress.h"

using namespace std::chrono_literals;

namespace {
constexpr auto TIME_TO_LOG_IN = 60s;
constexpr auto BETWEEN_LOOKS_AT_OWN_EXTENSION = 30s;
constexpr auto LONGEST_ANSWER = 10s;
constexpr auto TIME_TO_COME_BACK = 75s;
}  // namespace

UserLogin::UserLogin(RasEndpoint& ras) : m_ras(ras), m_loginTimer(ras.agenda), m_backgroundTimer(ras.agenda) {}

void UserLogin::start() {
    if (signallingProtocol() == SignallingProtocol::TLS_ONLY)
        setSetting<eDATA_MCREGMODE>(1);
    m_period = std::chrono::minutes(setting<eDATA_REREGISTER>());
    m_ras.failover.SetUDTimer(std::chrono::minutes(setting<eDATA_UDT>()));
    m_ras.search.PrepareGkList();
    const Credentials lastUser = currentCredentials();
    if (usbHostPortFlag)
        takeOverLastLogin();
    m_ras.dialogue.onStart();

    m_ras.client.forcedLogin = VPNNotifyRASFailover();
    const Credentials user = currentCredentials();
    if (user.extension.empty())
        return askForLogin();
    if (setting<eDATA_NVLOGINELSEWHERE>() == 0 || user != lastUser || m_ras.dialogue.isVisitingUser())
        return registerAs(user.extension, user.password);
    m_ras.client = {.extension = user.extension, .password = user.password};
    onExtensionInUse(RAS_USER_LOGGED_IN);
}

// A USB drive may have come or gone while the phone was off.
void UserLogin::takeOverLastLogin() {
    const bool hadUsbLogin = setting<eDATA_NVUSBLOGIN>() != NO_USB_LOGIN;
    const Credentials lastUser = setting<eDATA_NVLOGOFF>() ? currentCredentials() : previousCredentials();
    if (const std::optional<UsbLoginProfile> profile = usbLoginProfile()) {
        if (!hadUsbLogin && !m_ras.dialogue.isGuest())  // else the owner has been put aside before
            storeOwnerCredentials(lastUser);
        setSetting<eDATA_NVOPTGUESTLOGIN>(0);
        if (!setting<eDATA_NVOLDPHONEXT>().empty())
            setSetting<eDATA_PREVREGSTAT>(static_cast<int>(ServiceState::REGISTERED));
        storeCurrentCredentials({profile->extension, profile->password});
        if (profile->server != 0)
            m_ras.search.turnTo(addressOfIPv4(profile->server));
    } else if (hadUsbLogin) {
        storeCurrentCredentials(ownerCredentials());
        setSetting<eDATA_NVUSBLOGIN>(USB_USER_HAS_GONE);
        if (ownerCredentials().extension.empty())
            erasePreviousCredentials();  // or the login screen would let the next one in with them
    } else {
        storeCurrentCredentials(lastUser);
    }
}

void UserLogin::logIn(const std::string& extension, const std::string& password) {
    m_ras.client.forcedLogin =
        (m_inBackground || m_ras.dialogue.wasToldExtensionInUse()) && m_ras.dialogue.wantsSameExtension();
    registerAs(extension, password.empty() ? setting<eDATA_NVPHONEPSWD>() : password);
}

void UserLogin::takeStoredExtensionOver() {
    m_ras.client.forcedLogin = true;
    registerAs(setting<eDATA_NVPHONEXT>(), setting<eDATA_NVPHONEPSWD>());
}

void UserLogin::registerAs(const std::string& extension, const std::string& password) {
    m_begun = m_ras.agenda.now();
    m_loginTimer.cancel();
    endBackgroundWait();
    m_isDoubted = false;
    setLoggedInElsewhere(false);
    m_ras.giveUp();
    m_ras.client = {.extension = extension, .password = password, .forcedLogin = m_ras.client.forcedLogin};
    if (m_ras.client.isNamed())
        VPNNotifyRAS(RegistrationNews::LOGGING_IN);
    m_ras.discovery.onNewUser();
    m_ras.parallelDiscovery.leaveFoundServer();
    if (m_ras.client.isNamed() && m_ras.dialogue.isVisitingUser())
        m_ras.parallelDiscovery.start();
    else
        m_ras.discovery.reregisterNextPort();
}

bool UserLogin::SetTerminalService(TerminalService service) {
    m_ras.client.service = service;
    return service != TerminalService::NONE && m_ras.phone.announceLogin(m_ras.channel.hasLinkFailed());
}

void UserLogin::onRegistered() {
    m_ras.dialogue.removeStatus();  // that the extension is in use, if the phone has waited for it
    endBackgroundWait();
    setLoggedInElsewhere(false);
    passwordError = false;
    m_ras.client.forcedLogin = false;  // to register again is not the user's wish
    if (m_ras.client.isNamed())
        setSetting<eDATA_NVLOGOFF>(0);
    m_ras.dialogue.onRegistered();
}

void UserLogin::askForLogin() {
    startLoginTime();
    m_ras.dialogue.showLogin();
}

void UserLogin::startLoginTime() {
    if (setting<eDATA_UNNAMEDSTAT>() != 1)
        return;
    m_ras.dialogue.onLoginTimeStarted();
    restartLoginTimer();
    onLoginTimer();
}

void UserLogin::restartLoginTimer() {
    m_lastKey = m_ras.agenda.now();
}

void UserLogin::onLoginTimer() {
    if (const auto left = m_lastKey.load() + TIME_TO_LOG_IN - m_ras.agenda.now(); left > 0s)
        m_loginTimer.start(left, [this] { onLoginTimer(); });
    else
        m_ras.dialogue.onLoginTimeOver();
}

bool UserLogin::hasWorkedBefore() const {
    return Credentials{m_ras.client.extension, m_ras.client.password} == previousCredentials();
}

// It may just be starting. But whoever has mistyped his extension is to hear of it although a server is gone for good.
bool UserLogin::maySilentServerKnowUser() const {
    return hasWorkedBefore() || m_ras.agenda.now() - m_begun < TIME_TO_COME_BACK;
}

// Anybody can refuse the phone in its server's name. Where the administrator wants proof, that costs nobody a login
// that has worked.
bool UserLogin::outlivesDoubtfulRefusals() const {
    return RasSecurity::needsProof(m_ras.client) && hasWorkedBefore();
}

void UserLogin::onWrongPassword(Refusal refusal) {
    m_ras.security.forgetSessions();
    passwordError = true;
    m_ras.dialogue.setExtensionInUse(false);
    onRefused(RAS_PASSWORD_ERROR, refusal);
}

void UserLogin::onNoServerKnowsTheUser() {
    logWarning("All Gks marked");
    onRefused(RAS_TERMINAL_EXCLUDED, Refusal::OF_ANYBODY);
}

void UserLogin::onRefused(RasFailure reason, Refusal refusal) {
    m_ras.giveUp();
    endBackgroundWait();
    const bool isDoubtful = refusal == Refusal::OF_ANYBODY && outlivesDoubtfulRefusals();
    if (!isDoubtful || !m_isDoubted)
        m_ras.dialogue.showReason(reason);
    m_isDoubted = isDoubtful;
    if (isDoubtful)
        return tryAgainIn(TIME_TO_LOG_IN);
    if (!m_ras.rebooting)
        storeCurrentCredentials({});
    if (m_ras.dialogue.isGuest())
        m_ras.dialogue.returnToOwner();
    else if (m_ras.client.isNamed())  // else it has just been refused without a user
        startLoginTime();
}

// By whom, the server does not say: it may hold what this phone had before it lost power or its address, which runs out
// within minutes.
void UserLogin::onExtensionInUse(RasFailure reason) {
    if (!m_inBackground || !m_ras.dialogue.wasToldExtensionInUse()) {
        m_inUseSince = m_ras.agenda.now();
        m_ras.dialogue.showReason(reason);
    }
    const bool mayBeOwn = m_ras.agenda.now() - m_inUseSince < m_period;
    waitForExtension(mayBeOwn ? BETWEEN_LOOKS_AT_OWN_EXTENSION : m_period);
}

// Also after a power cut, when the phones start together and the first to ask would have the extension.
void UserLogin::setLoggedInElsewhere(bool isElsewhere) {
    if (setting<eDATA_NVLOGINELSEWHERE>() == isElsewhere)
        return;
    setSetting<eDATA_NVLOGINELSEWHERE>(isElsewhere);
    CDataMgr::getInstance()->commit();
}

void UserLogin::onLoggedInElsewhere() {
    setLoggedInElsewhere(true);
    m_inUseSince = m_ras.agenda.now();
    waitForExtension(m_period);
}

// To whoever is typing another extension, and after an absence of the server to the phone that had this one. A login
// that somebody has just asked for gives way to nobody, though the form may still be there.
bool UserLogin::giveWay() {
    if (!m_inBackground)
        return false;
    const bool serverWasAway = m_ras.agenda.now() - m_askedSince > LONGEST_ANSWER;
    if (!m_ras.dialogue.isBeingFilledIn() && !(serverWasAway && std::exchange(m_lastUserMayReturn, false)))
        return false;
    m_ras.giveUp();
    tryAgainIn(BETWEEN_LOOKS_AT_OWN_EXTENSION);
    return true;
}

void UserLogin::waitForExtension(std::chrono::seconds pause) {
    VPNNotifyRAS(RegistrationNews::LOGGED_IN_ELSEWHERE);
    m_ras.dialogue.setExtensionInUse(true);
    m_lastUserMayReturn = true;
    tryAgainIn(pause);
}

void UserLogin::tryAgainIn(Agenda::Clock::duration pause) {
    m_inBackground = true;
    m_backgroundTimer.start(pause, [this] {
        logInfo("Periodic registration: re-register attempt");
        m_ras.client.forcedLogin = false;
        m_askedSince = m_ras.agenda.now();
        if (m_ras.dialogue.isVisitingUser() && !m_ras.parallelDiscovery.isAtFoundServer())
            return m_ras.parallelDiscovery.start();
        m_ras.failover.UnregistrationReceived(Failover::Resume::FROM_MAIN);
    });
}

void UserLogin::endBackgroundWait() {
    m_inBackground = false;
    m_backgroundTimer.cancel();
}
