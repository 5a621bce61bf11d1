#include "manager/ras/registration/userLogin.h"

#include <utility>

#include "core/log/eventLog.h"
#include "core/product/modelType.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "manager/ras/login/guestStay.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/registration/pauses.h"
#include "manager/ras/registration/rasDelegates.h"
#include "manager/ras/registration/rasEndpoint.h"
#include "manager/ras/transport/signallingProtocol.h"
#include "manager/ras/transport/transportAddress.h"
#include "platform/board/phoneClock.h"

using namespace std::chrono_literals;

namespace {
constexpr int MAX_TOLERATED_REFUSALS = 5, MAX_TOLERATED_PASSWORDS = 2;
constexpr auto ANSWER_TIMEOUT = 10s;
}  // namespace

UserLogin::UserLogin(RasEndpoint& ras) : m_ras(ras), m_timer(ras.scheduler) {}

void UserLogin::start() {
    if (signallingProtocol() == SignallingProtocol::TLS_ONLY)
        setSetting<eDATA_MCREGMODE>(1);
    m_retryInterval = std::chrono::minutes(setting<eDATA_REREGISTER>());
    m_ras.failover.SetUDTimer(std::chrono::minutes(setting<eDATA_UDT>()));
    m_ras.search.PrepareGkList();
    const Credentials lastUser = currentCredentials();
    const NextUser user = userAtStart();
    m_ras.client.forcedLogin = VPNNotifyRASFailover();
    if (!user.credentials.extension.empty() &&
        (setting<eDATA_NVLOGINELSEWHERE>() == 0 || user.credentials != lastUser || user.user == PhoneUser::visitor))
        return registerAs(user);
    setUser(user);
    if (user.credentials.extension.empty())
        promptForLogin();
    else
        onExtensionInUse();
}

// Returns std::nullopt if the last user keeps the phone after the start.
std::optional<UserChangeReason> UserLogin::whyLastUserLeaves(const NextUser& last, bool driveIsThere) {
    switch (last.user) {
        case PhoneUser::guest: {
            const bool isWelcome = setting<eDATA_GUESTLOGINSTAT>() != 0 && !last.credentials.extension.empty();
            if (driveIsThere || !isWelcome || last.credentials == ownerCredentials())
                return UserChangeReason::refusal;
            break;
        }
        case PhoneUser::visitor:
            if (driveIsThere || !hasVisitingUserServers())
                return UserChangeReason::timeOver;
            break;
        case PhoneUser::driveUser:
            if (!driveIsThere)
                return UserChangeReason::driveGone;
            break;
        case PhoneUser::nobody:
        case PhoneUser::owner:
            break;
    }
    return std::nullopt;
}

// A USB drive may have been plugged in or pulled while the phone was off.
NextUser UserLogin::userAtStart() {
    const std::optional<UsbLoginProfile> drive = usbHostPortFlag ? usbLoginProfile() : std::nullopt;
    const bool usesLastLogin = usbHostPortFlag && setting<eDATA_NVLOGOFF>() == 0;
    NextUser user{.user = phoneUser(), .credentials = usesLastLogin ? previousCredentials() : currentCredentials()};
    if (const auto reason = whyLastUserLeaves(user, drive.has_value()))
        user = prepareNextUser({*reason}).value();
    if (!drive)
        return user;
    setUser(user);
    return prepareNextUser({UserChangeReason::drive, Credentials{drive->extension, drive->password}, drive->server})
        .value();
}

void UserLogin::logIn(const NextUser& user) {
    m_ras.client.forcedLogin = false;
    registerAs(user);
}

void UserLogin::takeOverExtension() {
    m_ras.client.forcedLogin = true;
    registerAs({.user = phoneUser(), .credentials = currentCredentials()});
}

void UserLogin::registerAs(const NextUser& user) {
    m_firstAttempt = m_ras.scheduler.now();
    m_refusedPasswords = m_otherRefusals = 0;
    endBackgroundWait();
    setLoggedInElsewhere(false);
    m_ras.stopRegistering();
    setUser(user);
    if (!hasWorkedBefore())
        m_ras.security.clearSessions();  // they belong to the last user, so the server would refuse to resume them
    if (m_ras.client.isNamed())
        VPNNotifyRAS(RegistrationEvent::LOGGING_IN);
    m_ras.discovery.onNewUser();
    m_ras.parallelDiscovery.leaveFoundServer();
    if (user.server != 0)
        m_ras.search.switchTo(addressOfIPv4(user.server));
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
    return service != TerminalService::NONE && m_ras.phone.announceLogin(m_ras.channel.hasLostChannel());
}

void UserLogin::onRegistered() {
    m_ras.dialogue.removeStatus();  // "extension in use", if the phone has waited for it
    endBackgroundWait();
    m_refusedPasswords = m_otherRefusals = 0;
    setLoggedInElsewhere(false);
    m_ras.client.forcedLogin = false;  // the user has not asked for later registrations
    if (m_ras.client.isNamed())
        setSetting<eDATA_NVLOGOFF>(0);
}

void UserLogin::promptForLogin() {
    awaitUser();
    m_ras.dialogue.showLogin();
}

// After a minute without a key, the phone registers without a user or with its owner.
void UserLogin::awaitUser() {
    endBackgroundWait();
    if (setting<eDATA_UNNAMEDSTAT>() != 1 && !ownerWaits(phoneUser()))
        return;
    m_ras.dialogue.onAwaitingLogin();
    restartLoginTimer();
    onLoginTimer();
}

void UserLogin::restartLoginTimer() {
    m_lastKey = m_ras.scheduler.now();
}

// A call that continues without the server keeps the phone for its user.
void UserLogin::onLoginTimer() {
    if (m_ras.phone.isCallActive())
        restartLoginTimer();
    if (const auto left = m_lastKey.load() + pauses::LOGIN_SCREEN - m_ras.scheduler.now(); left > 0s)
        m_timer.start(left, [this] { onLoginTimer(); });
    else
        m_ras.dialogue.onLoginTimeout();
}

bool UserLogin::hasWorkedBefore() const {
    return Credentials{m_ras.client.extension, m_ras.client.password} == previousCredentials();
}

// A server that does not answer may just be starting. But a user who has mistyped the extension must be told, even if
// one of the servers never comes back.
bool UserLogin::maySilentServerKnowUser() const {
    return hasWorkedBefore() || m_ras.scheduler.now() - m_firstAttempt < pauses::SILENT_SERVER_RETURNS;
}

// Counts a refusal. Returns true if the user stays logged in, and the phone asks again later.
//
// A server may briefly lose its users, so a login that has worked is kept after some refusals. If the settings require
// authentication, it is kept after any number of unauthenticated ones, since anybody could have sent them. A phone
// without a user always tries again.
bool UserLogin::tolerateRefusal(Refusal refusal) {
    if (!m_ras.client.isNamed())
        return true;
    if (!hasWorkedBefore())
        return false;
    const bool isUnauthenticated =
        refusal == Refusal::UNAUTHENTICATED && RasSecurity::requiresAuthentication(m_ras.client);
    const bool isOfPassword = refusal == Refusal::WRONG_PASSWORD;
    int& refusals = isOfPassword ? m_refusedPasswords : m_otherRefusals;
    const int limit = isOfPassword ? MAX_TOLERATED_PASSWORDS : MAX_TOLERATED_REFUSALS;
    return isUnauthenticated || refusals++ < limit || m_ras.phone.isCallActive();
}

void UserLogin::onWrongPassword(Refusal refusal) {
    m_ras.security.clearSessions();
    onRefused(RAS_PASSWORD_ERROR, refusal);
}

// The login is not deleted: the extension may be valid for another model.
void UserLogin::onWrongSetType() {
    logWarning("All Gks marked wrong set type");
    if (tolerateRefusal(Refusal::BY_THE_SERVER))
        return tryAgainIn(pauses::AFTER_REFUSED_USER, RAS_INVALID_SET_TYPE);
    awaitNewLogin(RAS_INVALID_SET_TYPE);
}

bool UserLogin::onNoServerKnowsTheUser() {
    logWarning("All Gks marked");
    return onRefused(RAS_TERMINAL_EXCLUDED, Refusal::UNAUTHENTICATED);
}

bool UserLogin::onRefused(RasFailure reason, Refusal refusal) {
    if (tolerateRefusal(refusal)) {
        const bool mayBeLocked = refusal == Refusal::WRONG_PASSWORD && m_refusedPasswords > 1;
        tryAgainIn(mayBeLocked ? pauses::AFTER_SECOND_WRONG_PASSWORD : pauses::AFTER_REFUSED_USER, reason);
        return false;
    }
    if (!m_ras.rebooting) {
        if (ownerWaits(phoneUser()))
            storeCurrentCredentials({});  // the phone stays with the guest, who may try another login
        else
            clearCurrentUser();
    }
    awaitNewLogin(reason);
    return true;
}

// A login screen that is still open after the same refusal stays open.
void UserLogin::awaitNewLogin(RasFailure reason) {
    m_ras.stopRegistering();
    if (!m_ras.dialogue.isLoginShown())
        m_reason.reset();
    showReasonOnce(reason);
    awaitUser();
}

// The server does not say which phone has the extension. It may be this one, from before it lost its power or changed
// its address: that registration expires within minutes. A guest who is still logged in at their own phone is refused
// at once, so that the owner gets this phone back.
void UserLogin::onExtensionInUse() {
    if (ownerWaits(phoneUser()) && !hasWorkedBefore())
        return awaitNewLogin(RAS_USER_LOGGED_IN);
    if (m_reason != RAS_USER_LOGGED_IN)
        m_inUseSince = m_ras.scheduler.now();
    const bool mayBeOwn = m_ras.scheduler.now() - m_inUseSince < m_retryInterval;
    awaitExtension(mayBeOwn ? pauses::WHILE_EXTENSION_IS_IN_USE : m_retryInterval);
}

// The setting survives a power cut. After that, all phones start together, and the first to ask would get the
// extension.
void UserLogin::setLoggedInElsewhere(bool isElsewhere) {
    if (setting<eDATA_NVLOGINELSEWHERE>() == isElsewhere)
        return;
    setSetting<eDATA_NVLOGINELSEWHERE>(isElsewhere);
    CDataMgr::getInstance()->commit();
}

void UserLogin::onLoggedInElsewhere() {
    setLoggedInElsewhere(true);
    m_inUseSince = m_ras.scheduler.now();
    awaitExtension(m_retryInterval);
}

// An attempt in the background is postponed while somebody is typing another login. The first attempt after the server
// was unreachable is also postponed, to let the other phone that had this extension register. A login that a user has
// just requested is never postponed.
bool UserLogin::yieldToOthers() {
    if (!m_reason)
        return false;
    const bool wasUnreachable = m_ras.scheduler.now() - m_lastAttempt > ANSWER_TIMEOUT;
    if (!m_ras.dialogue.isBeingFilledIn() && !(wasUnreachable && std::exchange(m_otherPhoneMayGoFirst, false)))
        return false;
    tryAgainIn(pauses::WHILE_EXTENSION_IS_IN_USE, *m_reason);
    return true;
}

void UserLogin::awaitExtension(std::chrono::seconds pause) {
    VPNNotifyRAS(RegistrationEvent::LOGGED_IN_ELSEWHERE);
    m_otherPhoneMayGoFirst = true;
    tryAgainIn(pause, RAS_USER_LOGGED_IN);
}

// The server may just be starting, or it may have sent the phone a wrong time earlier. The phone then refuses the
// certificate of the only server that could correct its clock, so it resets the clock, as a restart would.
void UserLogin::onCertificateRefused(bool clockIsDoubtful) {
    const bool resetsClock = clockIsDoubtful && showsReason(RAS_SECURITY_DENIAL);
    if (resetsClock) {
        logWarning("The phone forgets the time, by which it can believe no call server");
        invalidateSystemTime();
    }
    tryAgainIn(resetsClock ? 1s : pauses::AFTER_REFUSED_USER, RAS_SECURITY_DENIAL);
}

// Each server may give a different reason. The first one stays on the screen.
void UserLogin::showWhyAllRefuse(RasFailure reason) {
    if (!m_reason && !m_ras.phone.isCallActive())
        showReasonOnce(reason);
}

// During a call the screen does not change. The administrator may have moved the users to another server, so the phone
// resolves the servers' names again.
void UserLogin::tryAgainIn(std::chrono::seconds pause, RasFailure reason) {
    m_ras.stopRegistering();
    m_ras.phone.lookUpServers();
    if (!m_ras.phone.isCallActive())
        showReasonOnce(reason);
    m_timer.start(pause, [this] {
        logInfo("Periodic registration: re-register attempt");
        m_ras.client.forcedLogin = false;
        m_lastAttempt = m_ras.scheduler.now();
        if (phoneUser() == PhoneUser::visitor && !m_ras.parallelDiscovery.isAtFoundServer())
            return m_ras.parallelDiscovery.start();
        m_ras.search.refreshServers();
        m_ras.failover.UnregistrationReceived(Failover::Resume::FROM_MAIN);
    });
}

// The screen is shown with a tone, so it is shown only once for each reason. That the phone is the wrong model has
// already been shown, but without a way to log in.
void UserLogin::showReasonOnce(RasFailure reason) {
    if (std::exchange(m_reason, reason) == reason)
        return;
    if (reason == RAS_INVALID_SET_TYPE)
        m_ras.dialogue.showLogin();
    else
        m_ras.dialogue.showReason(reason);
}

void UserLogin::endBackgroundWait() {
    m_reason.reset();
    m_timer.cancel();
}
