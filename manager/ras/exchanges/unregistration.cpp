#include "manager/ras/exchanges/unregistration.h"

#include <algorithm>
#include <utility>

#include "core/log/eventLog.h"
#include "manager/data/dataMgr.h"
#include "manager/data/phoneUser.h"
#include "manager/data/setting.h"
#include "manager/qos/diagnostics/privacyMonitor.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/login/userChange.h"
#include "manager/ras/nsdMessage.h"
#include "manager/ras/registration/pauses.h"
#include "manager/ras/registration/rasDelegates.h"
#include "manager/ras/registration/rasEndpoint.h"

using namespace std::chrono_literals;

namespace {

using Action = Unregistration::Action;
using Order = Unregistration::Order;
using enum Unregistration::Action;

constexpr auto CALL_POLL_INTERVAL = 500ms;

// The server's own codes. A known code overrides the reason in the standard part of the request.
struct Code {
    int code;
    Action action;
};

constexpr Code CODES[] = {
    {2006, REREGISTER},             // no voice path
    {2007, REREGISTER},             // no signalling
    {2008, REREGISTER},             //
    {2009, WAIT_IN_BACKGROUND},     // the user has moved to another phone
    {2010, REREGISTER},             // no signalling
    {2011, REREGISTER},             // no signalling
    {2012, REGISTER_WITH_CURRENT},  // the time to live has expired
    {2015, LOG_OUT},                // the extension is removed
    {2016, WAIT_IN_BACKGROUND},     // as 2009
    {2017, REREGISTER},             // no resources
    {2018, RESTART},                // the extension is released
    {2029, REREGISTER},             // the server is reset
    {2032, REREGISTER},             //
    {2033, RESTART},                // the phone is reset
};

Order orderByReason(const std::optional<h225::UnregRequestReason>& reason) {
    using enum h225::UnregRequestReason;
    if (!reason)
        return {RAS_UNKNOWN_REASON, REREGISTER};
    if (reason == reregistrationRequired)
        return {RAS_REREGISTRATION_REQUIRED, REREGISTER};
    if (reason == ttlExpired)
        return {RAS_TTL_EXPIRED, REGISTER_WITH_CURRENT};
    if (reason == securityDenial)
        return {RAS_SECURITY_DENIAL, LOG_OUT};
    return {RAS_UNKNOWN_REASON, RESTART};
}

Order orderOf(const h225::UnregistrationRequest& request) {
    Order order = orderByReason(request.reason);
    if (request.nonStandardData && !NsdMessage::read(request.nonStandardData)) {
        logWarning("URQ: invalid URQ Nsd message");
        order.action = REREGISTER;  // whatever the server has meant, registering again does no harm
    }
    const auto logout = NsdMessage::contentOf<nsd::LogoutRequest>(request.nonStandardData);
    if (!logout || !logout->reason)
        return order;
    if (logout->text)
        order.codeToShow = *logout->reason;
    if (const Code* known = std::ranges::find(CODES, *logout->reason, &Code::code); known != std::end(CODES)) {
        order.action = known->action;
        order.hangsUp = order.action == REREGISTER || order.action == RESTART;
        order.deletesSession = order.action == WAIT_IN_BACKGROUND || order.action == LOG_OUT;
    }
    return order;
}

std::u16string ownTextFor(Action action) {
    switch (action) {
        case REREGISTER:
            return u"Registering...";
        case RESTART:
            return u"Resetting on URQ";
        case LOG_OUT:
            return u"Unregistering";
        case REGISTER_WITH_CURRENT:
        case WAIT_IN_BACKGROUND:
            break;
    }
    return u"";
}

}  // namespace

Unregistration::Unregistration(RasEndpoint& ras) : m_ras(ras), m_queryPause(ras.scheduler) {}

void Unregistration::sendURQ() {
    m_ras.cancelActiveOperations();
    m_ras.phone.onUnregistering();
    m_ras.state = CURRENT_STATE_UREG_DONE;
    logInfo("<-- URQ: msg sent");
    m_awaitsUCF = m_ras.transactions.sendRASMsg(RasRequestCode::unregistrationRequest, m_ras.requests.URQMsg());
}

void Unregistration::unregisterWithGK() {
    dropWaitingBackup();
    m_awaitsUCF = false;
    const ClientInfo& client = m_ras.client;
    const bool isKnown = !client.server.IsEmpty();
    if (m_ras.state == CURRENT_STATE_UREG_DONE || (m_ras.state == CURRENT_STATE_IDLE && !isKnown))
        return m_ras.cancelActiveOperations();
    // Even without a connection the phone must log off: otherwise callers would still hear it ring.
    if (isKnown && !m_ras.isRegistered()) {
        m_ras.search.switchTo(client.server);
        m_ras.security.RenewSession(client.session);
    }
    m_ras.client.forcedLogin = true;
    sendURQ();
}

void Unregistration::processUCF() {
    if (m_ras.state != CURRENT_STATE_UREG_DONE)
        return logWarning("processUCF - getting UNSOLICITED UCF");
    m_ras.link.release();
    m_awaitsUCF = false;
    if (m_ras.qos.needsRestart())
        m_ras.restartPhone("REBOOT from processUCF");
}

void Unregistration::beginLogOff() {
    logNotice("Logging off the phone...");
    VPNNotifyRAS(RegistrationEvent::LOGGED_OFF);
    m_ras.phone.forceOnHook();  // otherwise an active headset would answer the next user's call
    m_ras.phone.onLoggingOff();
    m_ras.dialogue.onUserLeaves();
    m_ras.login.endBackgroundWait();
    unregisterWithGK();
}

void Unregistration::finishLogOff(bool promptForLogin) {
    m_ras.link.release();
    m_ras.stopRegistering();
    m_ras.state = CURRENT_STATE_UREG_DONE;
    m_ras.server.endTts();
    m_ras.search.UserLogoff();
    m_ras.security.clearSessions();
    m_ras.client = {};
    if (promptForLogin) {
        m_ras.dialogue.onLoggedOff();
        setSetting<eDATA_NVLOGOFF>(1);
        clearCurrentUser();
        writeVigiloDatToXML();
    }
    m_ras.link.endMedia();
    m_ras.phone.onLoggedOff();
    if (promptForLogin) {
        m_ras.dialogue.removeStatus();
        m_ras.login.promptForLogin();
    }
}

bool Unregistration::isForThisPhone(const h225::UnregistrationRequest& request) const {
    return request.endpointIdentifier.value_or(m_ras.client.endpointId) == m_ras.client.endpointId;
}

// A signature or the TLS connection authenticates the request. Without either, the phone's identifier must suffice,
// which a forger does not know.
bool Unregistration::isAuthenticated(const h225::UnregistrationRequest& request, RasTransactions::Origin origin) const {
    return origin == RasTransactions::Origin::TLS || m_ras.security.isEkeSession() ||
           (!m_ras.server.tls && request.endpointIdentifier);
}

void Unregistration::verify(const h225::UnregistrationRequest& request) {
    const bool wouldQueryInTheClear = m_ras.server.tls && m_ras.server.ttsTls();
    if (wouldQueryInTheClear && m_ras.link.hasConnection())
        return m_ras.transactions.logDropped("URQ beside the TLS connection");
    m_nextUnverifiedRequest = request;
    if (!m_queryPause.isRunning())
        queryServer();
}

// Limits the rate of keep-alives regardless of the number of requests. Otherwise a forger could make many phones flood
// the server.
void Unregistration::queryServer() {
    m_unverifiedRequest = std::exchange(m_nextUnverifiedRequest, std::nullopt);
    if (!m_ras.isRegistered())
        m_unverifiedRequest.reset();
    if (!m_unverifiedRequest)
        return;
    m_ras.transactions.logDropped("URQ that proves nothing, unless the server refuses a keep-alive now");
    m_ras.keepAlive.sendNow();
    m_queryPause.start(pauses::VERIFY_INTERVAL, [this] { queryServer(); });
}

bool Unregistration::executeVerifiedRequest() {
    const std::optional<h225::UnregistrationRequest> request = std::exchange(m_unverifiedRequest, std::nullopt);
    if (!request || !m_ras.isRegistered())
        return false;
    processURQ(*request);
    return true;
}

void Unregistration::processURQ(const h225::UnregistrationRequest& request) {
    if (!m_ras.isRegistered())
        return m_ras.transactions.logDropped("URQ while not registered");
    m_ras.phone.onUnregistering();
    m_ras.transactions.sendUCF(request.requestSeqNum);
    m_ras.client.server = {};
    m_ras.state = CURRENT_STATE_UREG_DONE;
    m_ras.cancelActiveOperations();

    const Order order = orderOf(request);
    logWarning("URQ: reason %d, action %d", order.reason, static_cast<int>(order.action));
    executeAfterCall(order);
}

void Unregistration::executeAfterCall(const Order& order) {
    if (m_ras.phone.isCallActive())
        return m_ras.scheduleNextStep(CALL_POLL_INTERVAL, [this, order] { executeAfterCall(order); });

    m_ras.channel.endMediaWithoutCall();
    m_ras.link.release();
    m_ras.channel.RestartSignalling();
    m_ras.security.DeleteSession();
    if (order.deletesSession)
        RasSecurity::resetSavedSession();
    if (order.hangsUp)
        m_ras.phone.forceOnHook();
    if (order.action == WAIT_IN_BACKGROUND) {
        m_ras.dialogue.useSystemLanguage();
        return execute(order.action);
    }

    if (order.codeToShow)
        m_ras.notices.DisplayURQreason(order.reason, *order.codeToShow);
    else
        m_ras.dialogue.showLines(ownTextFor(order.action), u"");
    const auto shown =
        order.codeToShow || order.action == LOG_OUT ? pauses::UNREGISTRATION_SHOWN : pauses::NEXT_STEP_SHOWN;
    if (order.action == RESTART)
        return m_ras.restartPhone("REBOOT: URQ: rebooting the phone", shown);
    m_ras.scheduleNextStep(shown, [this, order] {
        m_ras.dialogue.removeStatus();
        execute(order.action);
    });
}

void Unregistration::execute(Action action) {
    m_ras.phone.onUnregisteredByServer();
    switch (action) {
        case REREGISTER:
            return m_ras.failover.UnregistrationReceived(Failover::Resume::AT_PRIMARY);
        case REGISTER_WITH_CURRENT:
            return m_ras.failover.UnregistrationReceived(Failover::Resume::AT_CURRENT);
        case WAIT_IN_BACKGROUND:
            if (phoneUser() == PhoneUser::guest) {  // the guest has logged in at their own phone
                changeUser({UserChangeReason::refusal});
                return;
            }
            m_ras.link.endMedia();
            m_ras.phone.forceOnHook();
            return m_ras.login.onLoggedInElsewhere();
        case LOG_OUT:
            return logUserOut();
        case RESTART:
            return;  // executeAfterCall() has started it
    }
}

void Unregistration::logUserOut() {
    m_ras.client = {};
    m_ras.dialogue.useSystemLanguage();
    if (ownerWaits(phoneUser())) {
        changeUser({UserChangeReason::refusal});
        return;
    }
    clearCurrentUser();
    m_ras.login.promptForLogin();
}
