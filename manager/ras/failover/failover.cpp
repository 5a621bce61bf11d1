#include "manager/ras/failover/failover.h"

#include <utility>

#include "core/log/eventLog.h"
#include "manager/data/setting.h"
#include "manager/ras/failover/storedLists.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/registration/pauses.h"
#include "manager/ras/registration/rasDelegates.h"
#include "manager/ras/registration/rasEndpoint.h"

using namespace std::chrono_literals;
using Next = ServerSearch::Next;
using enum RecoveryAction;

namespace {
constexpr int REPEATS_AT_SAME_ADDRESS = 2;
}  // namespace

void Failover::Discovered() {
    m_ras.client.wasReportedUnknown = false;
    m_unansweredDiscoveries = 0;
    m_sameAddressTries = 0;
    m_ras.search.primarySearchTime.clear();
    m_ras.search.registrationSearchTime.start();
    m_ras.search.backupSearch = false;
    m_ras.channel.Discovered();
}

void Failover::Registered() {
    storeLists(m_ras.search.servers());
    saveLists();
    m_mayUseSavedList = true;
    if (m_ras.server.tts())
        m_ras.search.primarySearchTime.start();
    m_ras.channel.Registered();
}

void Failover::onServerResponse() {
    m_silentSince.reset();
}

bool Failover::beforeDiscoveryRetransmission() {
    m_ras.channel.onSearching();
    if (m_ras.phone.isCallActive()) {
        VPNNotifyLostGKContact();
        return true;
    }
    m_ras.phone.lookUpServers();
    if (m_ras.search.refreshServers()) {
        m_ras.search.registerWithCurrent();
        return false;
    }
    if (!m_ras.search.primarySearchTime.isOver())
        return true;
    m_ras.security.clearSessions();
    m_ras.search.primarySearchTime.clear();
    m_ras.search.NextRegistration(Next::IN_TURN);
    return false;
}

void Failover::RASDiscoveryFailed(const Rejection& rejection) {
    ServerSearch& search = m_ras.search;
    m_logs[&rejection].warn("%s", rejection.text);
    m_ras.channel.onSearching();
    if (rejection.action != BACKUP_SERVER && m_ras.phone.isCallActive()) {
        VPNNotifyLostGKContact();
        return search.NextRegistration(Next::IN_TURN);
    }
    if (rejection.action == SAME_ADDRESS_TWICE) {
        const bool again = m_sameAddressTries < REPEATS_AT_SAME_ADDRESS;
        m_sameAddressTries = again ? m_sameAddressTries + 1 : 0;
        return search.NextRegistration(again ? Next::SAME_ADDRESS : Next::IN_TURN);
    }
    m_sameAddressTries = 0;
    if (rejection.action == NEXT_ADDRESS_OR_RESTART)
        return onDiscoveryTimeout();

    search.primarySearchTime.clear();
    search.backupSearch = false;
    m_ras.channel.closeOldChannel();
    switch (rejection.action) {
        case EXCLUDE_SERVER:
            m_ras.client.wasReportedUnknown = true;
            search.servers().markCurrent();
            return continueIf(search.nextServer(), rejection);
        case NEXT_SERVER:
            return continueIf(search.nextServer(), rejection);
        case BACKUP_SERVER:
            return continueIf(switchToBackup() || search.servers().nextUnreachedAddress(), rejection);
        case NEXT_ADDRESS:
        case SAME_ADDRESS_TWICE:
        case NEXT_ADDRESS_OR_RESTART:
        case SAME_ADDRESS:
        case BACK_TO_MAIN_SERVER:
        case WRONG_SET_TYPE:
        case NEXT_ADDRESS_OR_SERVER:
        case REDISCOVER:
        case WAIT_IN_BACKGROUND:
        case PROMPT_FOR_PASSWORD:
        case WAIT_FOR_END_OF_CALL:
            search.servers().MoveToNextAddress(GKAgent::Advance::TO_NEXT_SERVER);
            return search.registerWithCurrent();
    }
}

void Failover::continueIf(bool serverFound, const Rejection& rejection) {
    if (serverFound)
        return m_ras.search.registerWithCurrent();
    m_ras.search.servers().clearAllMarks();
    m_ras.search.restartAtMain();
    if (rejection.action == WRONG_SET_TYPE)
        return m_ras.login.onWrongSetType();
    const bool isLastUser = m_ras.client.extension == previousCredentials().extension;
    if (m_ras.login.onNoServerKnowsTheUser() && isLastUser && rejection.failure == RAS_TERMINAL_EXCLUDED &&
        !m_ras.rebooting && !m_ras.dialogue.isLoginShown())
        erasePreviousCredentials();
}

// Moves from a main server to a backup server in the list in use, or in the list saved at the last registration. From a
// backup server, moves to the next server, and finally back to the main one. Returns false if there is none.
bool Failover::switchToBackup() {
    ServerSearch& search = m_ras.search;
    if (!search.servers().currentIdentifier().starts_with(MAIN_SERVER))
        return search.nextServer();
    m_ras.security.clearSessions();
    if (search.alternateListActive() && search.servers().regtounmarkedBackupServer()) {
        search.primarySearchTime.restart();
    } else if (std::optional<GKAgent> saved = loadSavedAGL()) {
        search.servers() = std::move(*saved);
        m_mayUseSavedList = false;
    } else {
        return false;
    }
    search.backupSearch = true;
    return true;
}

bool Failover::switchToSavedServers() {
    ServerSearch& search = m_ras.search;
    if (!m_mayUseSavedList || m_ras.channel.hasLostServer() || search.backupSearch || search.alternateListActive())
        return false;
    search.servers() = rebuildFromGKList(search.servers().currentIndex());
    m_mayUseSavedList = false;
    m_unansweredDiscoveries = 0;
    return true;
}

void Failover::onDiscoveryTimeout() {
    ServerSearch& search = m_ras.search;
    m_ras.security.clearSessions();
    m_ras.client.server = {};  // otherwise a log-off would wait for this server
    if (UDTimerExpired())
        return;
    const size_t servers = search.servers().addresses().size();
    if (++m_unansweredDiscoveries + 1 >= servers && m_ras.client.wasReportedUnknown &&
        !m_ras.login.maySilentServerKnowUser())
        return continueIf(false, rejectionFor(h225::GatekeeperRejectReason::terminalExcluded));
    if (m_unansweredDiscoveries >= servers)
        switchToSavedServers();
    search.NextRegistration(Next::IN_TURN);
}

bool Failover::UDTimerExpired() {
    const bool isVpnBusy = VPNNotifyLostGKContact();
    m_silentSince = m_silentSince.value_or(m_ras.scheduler.now());
    if (isVpnBusy || m_ras.scheduler.now() - *m_silentSince < m_restartTimeout)
        return false;
    logFailure("Rebooting after %dMin in Discovering and no response received from QKP.",
               static_cast<int>(m_restartTimeout.count()));
    m_ras.dialogue.showText(TEXT_RESTARTING);
    m_ras.restartPhone("No call server answers", pauses::RESTART_SHOWN);
    return true;
}

void Failover::RASFailure(const Rejection& rejection) {
    ServerSearch& search = m_ras.search;
    if (rejection.failure < RAS_CALL_NOT_PRESENT)
        search.servers().markCurrentUnreachable();
    if (m_ras.phone.isCallActive())
        return search.NextRegistration(Next::IN_TURN);
    if (rejection.action == NEXT_ADDRESS_OR_SERVER)
        return onRegistrationTimeout();

    search.registrationSearchTime.clear();
    switch (rejection.action) {
        case WRONG_SET_TYPE:
            search.servers().markCurrent();
            return continueIf(search.nextServer(), rejection);
        case NEXT_SERVER:
            search.nextServer();
            return search.NextRegistration(Next::SAME_ADDRESS);
        case SAME_ADDRESS:
            return search.NextRegistration(Next::SAME_ADDRESS);
        case NEXT_ADDRESS:
        case SAME_ADDRESS_TWICE:
        case EXCLUDE_SERVER:
        case BACKUP_SERVER:
        case NEXT_ADDRESS_OR_RESTART:
        case BACK_TO_MAIN_SERVER:
        case NEXT_ADDRESS_OR_SERVER:
        case REDISCOVER:
        case WAIT_IN_BACKGROUND:
        case PROMPT_FOR_PASSWORD:
        case WAIT_FOR_END_OF_CALL:
            return search.NextRegistration(Next::FROM_MAIN);
    }
}

void Failover::onRegistrationTimeout() {
    ServerSearch& search = m_ras.search;
    if (m_ras.channel.recoversDuringCalls())
        search.servers().markCurrentUnreachable();
    if (!search.registrationSearchTime.isOver())
        return search.NextRegistration(Next::IN_TURN);
    search.servers().MoveToNextServer(GKAgent::Marked::INCLUDE);
    search.NextRegistration(Next::SAME_ADDRESS);
}

// The next connection verifies the certificate again. The last check may have failed only because no OCSP responder was
// reachable.
void Failover::certNoLongerValid() {
    m_ras.state = CURRENT_STATE_IDLE;
    m_ras.channel.closeOldChannel();
    m_ras.search.registerWithCurrent();
}

void Failover::certFailed(CertificateFault fault) {
    m_clockIsDoubtful |= fault == CertificateFault::DATE;
    m_ras.state = CURRENT_STATE_IDLE;
    m_ras.channel.closeOldChannel();
    m_ras.search.servers().markCurrent();
    if (m_ras.search.nextServer())
        return m_ras.search.registerWithCurrent();
    m_ras.search.useCurrentAddress();
    m_ras.login.onCertificateRefused(std::exchange(m_clockIsDoubtful, false));
}

// The server still has the phone's old address, and may take the phone for another one. The audio of a call is also
// sent to the old address, so the call cannot continue.
void Failover::onNewAddress(bool takesOverExtension) {
    m_ras.client.forcedLogin = takesOverExtension && m_ras.client.isNamed();
    if (m_ras.phone.isCallActive())
        m_ras.phone.forceOnHook();
    if (m_ras.isRegistered() || m_ras.channel.isSearching())
        UnregistrationReceived(Resume::AT_CURRENT);
}

void Failover::UnregistrationReceived(Resume where) {
    m_ras.channel.onUnregistered();
    m_ras.search.restartPSTIfPrimary();
    if (where == Resume::AT_PRIMARY)
        m_ras.search.registerWithPrimary();
    else
        m_ras.search.NextRegistration(where == Resume::AT_CURRENT ? Next::SAME_ADDRESS : Next::FROM_MAIN);
}
