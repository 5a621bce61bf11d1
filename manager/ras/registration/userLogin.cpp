#include "manager/ras/registration/userLogin.h"

#include <utility>

#include "core/log/eventLog.h"
#include "core/product/modelType.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "manager/ras/login/guestStay.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/registration/rasEndpoint.h"
#include "manager/ras/registration/rasQuestions.h"
#include "manager/ras/transport/signallingProtocol.h"
#include "manager/ras/transport/transportAddress.h"
#include "platform/board/phoneClock.h"

using namespace std::chrono_literals;

namespace {
constexpr auto TIME_TO_LOG_IN = 60s;
constexpr auto AFTER_A_REFUSAL = 60s;
constexpr auto AFTER_THE_SECOND_PASSWORD = 4min;  // servers lock an extension for a few wrong ones
constexpr int REFUSALS_DOUBTED = 5, PASSWORDS_DOUBTED = 2;
constexpr auto BETWEEN_LOOKS_AT_OWN_EXTENSION = 30s;
constexpr auto LONGEST_ANSWER = 10s;
constexpr auto TIME_TO_COME_BACK = 75s;
}  // namespace

UserLogin::UserLogin(RasEndpoint& ras) : m_ras(ras), m_timer(ras.agenda) {}

void UserLogin::start() {
    if (signallingProtocol() == SignallingProtocol::TLS_ONLY)
        setSetting<eDATA_MCREGMODE>(1);
    m_period = std::chrono::minutes(setting<eDATA_REREGISTER>());
    m_ras.failover.SetUDTimer(std::chrono::minutes(setting<eDATA_UDT>()));
    m_ras.search.PrepareGkList();
    const Credentials lastUser = currentCredentials();
    const NextUser user = userAtStart();
    m_ras.client.forcedLogin = VPNNotifyRASFailover();
    if (!user.credentials.extension.empty() &&
        (setting<eDATA_NVLOGINELSEWHERE>() == 0 || user.credentials != lastUser || user.user == PhoneUser::visitor))
        return registerAs(user);
    setUser(user);
    user.credentials.extension.empty() ? askForLogin() : onExtensionInUse();
}

// Nothing: the last user may go on.
std::optional<ChangeBy> UserLogin::whyLastUserLeaves(const NextUser& last, bool driveIsThere) {
    switch (last.user) {
        case PhoneUser::guest: {
            const bool isWelcome = setting<eDATA_GUESTLOGINSTAT>() != 0 && !last.credentials.extension.empty();
            if (driveIsThere || !isWelcome || last.credentials == ownerCredentials())
                return ChangeBy::refusal;
            break;
        }
        case PhoneUser::visitor:
            if (driveIsThere || !hasVisitingUserServers())
                return ChangeBy::timeOver;
            break;
        case PhoneUser::driveUser:
            if (!driveIsThere)
                return ChangeBy::driveGone;
            break;
        default:
            break;
    }
    return std::nullopt;
}

// A drive may have come or gone while the phone was off.
NextUser UserLogin::userAtStart() {
    const std::optional<UsbLoginProfile> drive = usbHostPortFlag ? usbLoginProfile() : std::nullopt;
    const bool lastLoginCounts = usbHostPortFlag && setting<eDATA_NVLOGOFF>() == 0;
    NextUser user{.user = phoneUser(), .credentials = lastLoginCounts ? previousCredentials() : currentCredentials()};
    if (const auto reason = whyLastUserLeaves(user, drive.has_value()))
        user = nextUserAfter({*reason}).value();
    if (!drive)
        return user;
    setUser(user);
    return nextUserAfter({ChangeBy::drive, Credentials{drive->extension, drive->password}, drive->server}).value();
}

void UserLogin::logIn(const NextUser& user) {
    m_ras.client.forcedLogin = false;
    registerAs(user);
}

void UserLogin::takeExtensionOver() {
    m_ras.client.forcedLogin = true;
    registerAs({.user = phoneUser(), .credentials = currentCredentials()});
}

void UserLogin::registerAs(const NextUser& user) {
    m_begun = m_ras.agenda.now();
    m_refusedPasswords = m_otherRefusals = 0;
    endBackgroundWait();
    setLoggedInElsewhere(false);
    m_ras.giveUp();
    setUser(user);
    if (m_ras.client.isNamed())
        VPNNotifyRAS(RegistrationNews::LOGGING_IN);
    m_ras.discovery.onNewUser();
    m_ras.parallelDiscovery.leaveFoundServer();
    if (user.server != 0)
        m_ras.search.turnTo(addressOfIPv4(user.server));
    if (user.user == PhoneUser::visitor)
        m_ras.parallelDiscovery.start();
    else
        m_ras.discovery.reregisterNextPort();
}

void UserLogin::setUser(const NextUser& user) {
    setPhoneUser(user.user);
    storeCurrentCredentials(user.credentials);
    m_ras.client = {.extension = user.credentials.extension,
                    .password = user.credentials.password,
                    .forcedLogin = m_ras.client.forcedLogin};
}

bool UserLogin::SetTerminalService(TerminalService service) {
    m_ras.client.service = service;
    return service != TerminalService::NONE && m_ras.phone.announceLogin(m_ras.channel.hasLinkFailed());
}

void UserLogin::onRegistered() {
    m_ras.dialogue.removeStatus();  // that the extension is in use, if the phone has waited for it
    endBackgroundWait();
    m_refusedPasswords = m_otherRefusals = 0;
    setLoggedInElsewhere(false);
    m_ras.client.forcedLogin = false;  // to register again is not the user's wish
    if (m_ras.client.isNamed())
        setSetting<eDATA_NVLOGOFF>(0);
}

void UserLogin::askForLogin() {
    awaitUser();
    m_ras.dialogue.showLogin();
}

// After a minute without a key the phone belongs to somebody else.
void UserLogin::awaitUser() {
    endBackgroundWait();
    if (setting<eDATA_UNNAMEDSTAT>() != 1 && !ownerWaits(phoneUser()))
        return;
    m_ras.dialogue.onLoginTimeStarted();
    restartLoginTimer();
    onLoginTimer();
}

void UserLogin::restartLoginTimer() {
    m_lastKey = m_ras.agenda.now();
}

// Nobody takes the phone from a call that goes on without the server.
void UserLogin::onLoginTimer() {
    if (m_ras.phone.isCallActive())
        restartLoginTimer();
    if (const auto left = m_lastKey.load() + TIME_TO_LOG_IN - m_ras.agenda.now(); left > 0s)
        m_timer.start(left, [this] { onLoginTimer(); });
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

// A server that has lost its users for a moment logs nobody off whose login has worked. Anybody can refuse the phone in
// its server's name: where the administrator wants proof, that never does. Who has no extension has none to lose.
bool UserLogin::outlives(Refusal refusal) {
    if (!m_ras.client.isNamed())
        return true;
    if (!hasWorkedBefore())
        return false;
    const bool isUnproven = refusal == Refusal::OF_ANYBODY && RasSecurity::needsProof(m_ras.client);
    const bool isOfPassword = refusal == Refusal::OF_THE_PASSWORD;
    int& refusals = isOfPassword ? m_refusedPasswords : m_otherRefusals;
    const int doubted = isOfPassword ? PASSWORDS_DOUBTED : REFUSALS_DOUBTED;
    return isUnproven || refusals++ < doubted || m_ras.phone.isCallActive();
}

void UserLogin::onWrongPassword(Refusal refusal) {
    m_ras.security.forgetSessions();
    onRefused(RAS_PASSWORD_ERROR, refusal);
}

// He keeps his extension for a phone of another kind.
void UserLogin::onWrongSetType() {
    logWarning("All Gks marked wrong set type");
    if (outlives(Refusal::OF_THE_SERVER))
        return tryAgainIn(AFTER_A_REFUSAL, RAS_INVALID_SET_TYPE);
    letUserTryAgain(RAS_INVALID_SET_TYPE);
}

bool UserLogin::onNoServerKnowsTheUser() {
    logWarning("All Gks marked");
    return onRefused(RAS_TERMINAL_EXCLUDED, Refusal::OF_ANYBODY);
}

bool UserLogin::onRefused(RasFailure reason, Refusal refusal) {
    if (outlives(refusal)) {
        const bool mayBeLocked = refusal == Refusal::OF_THE_PASSWORD && m_refusedPasswords > 1;
        tryAgainIn(mayBeLocked ? AFTER_THE_SECOND_PASSWORD : AFTER_A_REFUSAL, reason);
        return false;
    }
    if (!m_ras.rebooting)
        ownerWaits(phoneUser()) ? storeCurrentCredentials({}) : endLogin();  // a guest may try another extension first
    letUserTryAgain(reason);
    return true;
}

// Whoever has the form already since the last refusal keeps it.
void UserLogin::letUserTryAgain(RasFailure reason) {
    m_ras.giveUp();
    if (!m_ras.dialogue.isLoginShown())
        m_reason.reset();
    sayWhy(reason);
    awaitUser();
}

// By whom, the server does not say: it may hold what this phone had before it lost power or its address, which runs out
// within minutes. But whoever has just come for a while and has it on his own phone is not to keep the owner from his.
void UserLogin::onExtensionInUse() {
    if (ownerWaits(phoneUser()) && !hasWorkedBefore())
        return letUserTryAgain(RAS_USER_LOGGED_IN);
    if (m_reason != RAS_USER_LOGGED_IN)
        m_inUseSince = m_ras.agenda.now();
    const bool mayBeOwn = m_ras.agenda.now() - m_inUseSince < m_period;
    awaitExtension(mayBeOwn ? BETWEEN_LOOKS_AT_OWN_EXTENSION : m_period);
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
    awaitExtension(m_period);
}

// To whoever is typing another extension, and after an absence of the server to the phone that had this one. A login
// that somebody has just asked for gives way to nobody, though the form may still be there.
bool UserLogin::giveWay() {
    if (!m_reason)
        return false;
    const bool serverWasAway = m_ras.agenda.now() - m_askedSince > LONGEST_ANSWER;
    if (!m_ras.dialogue.isBeingFilledIn() && !(serverWasAway && std::exchange(m_lastUserMayReturn, false)))
        return false;
    tryAgainIn(BETWEEN_LOOKS_AT_OWN_EXTENSION, *m_reason);
    return true;
}

void UserLogin::awaitExtension(std::chrono::seconds pause) {
    VPNNotifyRAS(RegistrationNews::LOGGED_IN_ELSEWHERE);
    m_lastUserMayReturn = true;
    tryAgainIn(pause, RAS_USER_LOGGED_IN);
}

// The server may just be starting. Or it has told the phone a wrong time, and could tell the right one only once the
// phone lets it: so the phone forgets the time, as by a restart.
void UserLogin::onCertificateRefused(bool clockIsDoubtful) {
    const bool forgetsTime = clockIsDoubtful && hasSaid(RAS_SECURITY_DENIAL);
    if (forgetsTime) {
        logWarning("The phone forgets the time, by which it can believe no call server");
        forgetSystemTime();
    }
    tryAgainIn(forgetsTime ? 1s : AFTER_A_REFUSAL, RAS_SECURITY_DENIAL);
}

// Each may have a reason of its own: the first one stays.
void UserLogin::sayWhyAllRefuse(RasFailure reason) {
    if (!m_reason && !m_ras.phone.isCallActive())
        sayWhy(reason);
}

// A call goes on, and the user hears of it afterwards. The users may have moved to another server, and the names with
// them.
void UserLogin::tryAgainIn(std::chrono::seconds pause, RasFailure reason) {
    m_ras.giveUp();
    m_ras.phone.lookUpServers();
    if (!m_ras.phone.isCallActive())
        sayWhy(reason);
    m_timer.start(pause, [this] {
        logInfo("Periodic registration: re-register attempt");
        m_ras.client.forcedLogin = false;
        m_askedSince = m_ras.agenda.now();
        if (phoneUser() == PhoneUser::visitor && !m_ras.parallelDiscovery.isAtFoundServer())
            return m_ras.parallelDiscovery.start();
        m_ras.search.followMovedServers();
        m_ras.failover.UnregistrationReceived(Failover::Resume::FROM_MAIN);
    });
}

// Once, with a tone. That the phone is of the wrong kind has been on the screen already, but without a way to log in.
void UserLogin::sayWhy(RasFailure reason) {
    if (std::exchange(m_reason, reason) == reason)
        return;
    reason == RAS_INVALID_SET_TYPE ? m_ras.dialogue.showLogin() : m_ras.dialogue.showReason(reason);
}

void UserLogin::endBackgroundWait() {
    m_reason.reset();
    m_timer.cancel();
}
