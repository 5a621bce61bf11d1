#include "manager/ras/exchanges/registration.h"

#include "core/log/eventLog.h"
#include "core/log/rateLimitedLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/alert.h"
#include "manager/config/attach/leaseSettings.h"
#include "manager/config/dhcp/softResets.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "manager/provisioning/keptSettings.h"
#include "manager/qos/diagnostics/privacyMonitor.h"
#include "manager/ras/failover/storedLists.h"
#include "manager/ras/nsdMessage.h"
#include "manager/ras/registration/pauses.h"
#include "manager/ras/registration/rasDelegates.h"
#include "manager/ras/registration/rasEndpoint.h"
#include "manager/ras/serverData/serverSettings.h"
#include "manager/ras/transport/transportAddress.h"

using namespace std::chrono_literals;

namespace {

using enum RecoveryAction;

constexpr uint32_t CERTIFICATE_REFUSED = 20594;  // diagnostic code
constexpr char16_t SMALL_OFFICE[] = u"QLRD";
constexpr char16_t SMALL_OFFICE_BY_VPN[] = u"QLRD_VPN";
constexpr char SMALL_OFFICE_MODELS[] = "54";

// Phones made for the small-office server only work with that server.
bool CheckGatekeeperIdentifier(const std::optional<std::u16string>& identifier) {
    return !identifier || !setting<eDATA_MODEL>().starts_with(SMALL_OFFICE_MODELS) ||
           identifier->starts_with(SMALL_OFFICE);
}

void disableFeaturesMissingInSmallOffice() {
    setSetting<eDATA_USBLOGINSTAT>(0);
    setSetting<eDATA_GUESTLOGINSTAT>(0);
    setSetting<eDATA_PHNSCRWIDTH>(0);
    setSetting<eDATA_PHNSCRCOLUMNS>(0);
}

// The phone is registered, so the settings from its network are valid. Stores them for the next start.
void storeNetworkSettings() {
    if (const SettingArray triedVlans = setting<eDATA_NVVLANLIST>(); triedVlans[0] != 0)
        setSetting<eDATA_VLANLIST>(triedVlans);
    CDataMgr::getInstance()->reset(eDATA_NVVLANLIST);
    setSetting<eDATA_NVL2QVLAN>(setting<eDATA_L2QVLAN>());
    dhcpValueSavingInNVM();
    setValueSavingInNVM();
    clearSoftResets();
}

}  // namespace

void Registration::sendRRQ() {
    const RasRequests::Login login{.callPresent = m_ras.phone.isCallActive(),
                                   .wantsButtons = m_ras.client.isNamed() && m_ras.phone.takeButtonRequest()};
    h225::RegistrationRequest request = m_ras.requests.RRQMsg(login);
    if (m_ras.client.isNamed())
        m_ras.security.addAuthentication(m_ras.client, request);

    const auto onUnanswered = [this] { registrationFailed(rejectionFor(RAS_RRQ_RETRY_EXHAUSTED)); };
    const auto beforeRetransmission = [this] {
        m_ras.notices.displayRegistering();
        return true;
    };
    if (!m_ras.transactions.sendRASMsg(RasRequestCode::registrationRequest, std::move(request),
                                       {.beforeRetransmission = beforeRetransmission, .onUnanswered = onUnanswered}))
        onUnanswered();
}

void Registration::processRCF(const h225::RegistrationConfirm& confirm) {
    if (m_ras.state != CURRENT_STATE_GCF_DONE)
        return;
    m_ras.search.registrationSearchTime.clear();
    m_ras.notices.removeProgress();
    if (!CheckGatekeeperIdentifier(confirm.gatekeeperIdentifier))
        return m_ras.dialogue.showText(TEXT_INCOMPATIBLE);

    if (m_ras.client.isNamed())
        m_ras.dialogue.onConfirmed();
    if (!applyServer(confirm))
        return registrationFailed(rejectionFor(RAS_INVALID_CALL_SIGNAL_ADDRESS));
    VPNNotifyRAS(RegistrationEvent::REGISTERED);
    if (confirm.alternateGatekeeper)
        m_ras.search.ReceivedGatekeeperList(*confirm.alternateGatekeeper);

    const auto accepted = NsdMessage::contentOf<nsd::LoginAccepted>(confirm.nonStandardData);
    if (!accepted)
        return registrationFailed(rejectionFor(confirm.nonStandardData ? RAS_RCF_NSD_INVALID : RAS_RCF_NSD_MISSING));
    if (!processRCFNsd(*accepted))
        return;
    logIn(*accepted);
    registrationDone();
    awaitSignalling();
}

// Stores the server's data from the confirmation. Returns false if the phone cannot reach the server's signalling
// address.
bool Registration::applyServer(const h225::RegistrationConfirm& confirm) {
    RASGkInfo& server = m_ras.server;
    if (confirm.gatekeeperIdentifier)
        server.SetGkIdentifier(*confirm.gatekeeperIdentifier);
    const bool isSmallOffice =
        confirm.gatekeeperIdentifier == SMALL_OFFICE || confirm.gatekeeperIdentifier == SMALL_OFFICE_BY_VPN;
    if (isSmallOffice)
        disableFeaturesMissingInSmallOffice();
    m_ras.phone.onConfirmedBy(isSmallOffice ? PhoneApplications::Server::SMALL_OFFICE
                                            : PhoneApplications::Server::ORDINARY);
    m_ras.client.endpointId = confirm.endpointIdentifier;
    m_ras.client.server = server.address;
    m_ras.client.session = m_ras.security.session();
    m_ras.keepAlive.setTimeToLive(confirm.timeToLive.value_or(0));

    const AddressAndPort signalling =
        confirm.callSignalAddress.empty() ? AddressAndPort{} : addressOf(confirm.callSignalAddress.front());
    server.signallingAddress = signalling.address;
    server.signallingPort = signalling.port;
    return server.tts() || server.tls || !signalling.address.IsEmpty();
}

// Applies the settings in the non-standard data of the confirmation. Returns false if the registration must not
// continue.
bool Registration::processRCFNsd(const nsd::LoginAccepted& accepted) {
    m_ras.channel.SetSignalingRecoveryAlgorithm(accepted.signalingChannelRecoveryAlgorithmVersion.value_or(0));
    if (accepted.signalingChannelRecovery)
        m_ras.channel.setLinkRecovery(*accepted.signalingChannelRecovery);
    if (m_ras.channel.CallRecordMismatch(accepted.callPresent.value_or(false))) {
        logWarning("Endpoint has a call record, but the server does not.");
        return false;
    }
    if (accepted.qosParameters)
        m_ras.qos.parseQosSeq(*accepted.qosParameters, ServerQos::Phase::DURING_REGISTRATION);
    applyServerSettings(accepted, m_ras.dialogue);
    return !m_ras.rebooting;
}

// Announces the login before it sets the buttons, since the call manager must know whose they are. Servers may omit the
// service that they grant.
void Registration::logIn(const nsd::LoginAccepted& accepted) {
    TerminalService service = static_cast<TerminalService>(accepted.terminalService.value_or(0));
    if (service == TerminalService::NONE)
        service = m_ras.client.service;
    if (m_ras.login.SetTerminalService(service == TerminalService::NONE ? TerminalService::FULL : service))
        m_ras.phone.awaitLoginHandled();
    if (accepted.buttonInfo)
        applyButtons(*accepted.buttonInfo, m_ras);
}

void Registration::registrationDone() {
    logNotice("Registered with %s", plainText(m_ras.server.address).c_str());
    m_ras.state = CURRENT_STATE_REGISTERED;
    storeServerInUse(m_ras.server.address);
    m_ras.failover.Registered();
    m_ras.login.onRegistered();
    m_ras.phone.onRegistered();
    m_ras.security.saveSession();
    storeNetworkSettings();
    CDataMgr::getInstance()->commit();
    writeVigiloDatToXML();
}

void Registration::awaitSignalling() {
    const RASGkInfo& server = m_ras.server;
    if (server.tls) {
        if (server.tts() && server.ttsTls())
            m_ras.link.listen();
        m_ras.keepAlive.startKeepAliveTimers();
    } else if (server.tts()) {
        m_ras.keepAlive.startShortKeepAlive();
    } else {
        m_ras.connections.connect();
    }
}

void Registration::processRRJ(const h225::RegistrationReject& reject) {
    if (m_ras.state == CURRENT_STATE_UREG_DONE)
        return logWarning("RRJ ignored: bad registration state");
    if (reject.altGKInfo)
        m_ras.search.ReceivedGatekeeperList(reject.altGKInfo->alternateGatekeeper);

    const auto denied = NsdMessage::contentOf<nsd::LoginDenied>(reject.nonStandardData);
    const bool isDiagnosis = denied && denied->loginDeniedReason == nsd::LoginDeniedReason::diagnosticReason;
    const Rejection& rejection =
        denied && !isDiagnosis ? rejectionFor(denied->loginDeniedReason) : rejectionFor(reject.rejectReason);
    if (isDiagnosis)
        logWarning("Diagnostic Error code= %u", denied->denialDiagnosticCode.value_or(0));
    if (rejection.failure == RAS_DISCOVERY_REQUIRED && !m_ras.phone.isCallActive())
        m_ras.phone.forceOnHook();

    const bool wasRegistered = m_ras.isRegistered();
    if (!wasRegistered) {
        m_ras.client.forcedLogin = false;
        m_ras.dialogue.onRejected();
        m_ras.security.clearSessions();
    }
    if (isDiagnosis && rejection.failure == RAS_SECURITY_DENIAL && denied->denialDiagnosticCode == CERTIFICATE_REFUSED)
        m_ras.failover.certFailed(CertificateFault::OTHER);
    else if (wasRegistered && m_ras.server.tts() && rejection.failure != RAS_CALL_NOT_PRESENT)
        onKeepAliveRejectedWithTts(rejection, m_ras.server.isSameServer(reject.gatekeeperIdentifier));
    else
        onRejected(rejection);
}

// A call continues without the server, and its screen stays.
void Registration::showUnlessInCall(const Rejection& rejection) {
    if (m_ras.phone.isCallActive())
        return;
    m_ras.login.endBackgroundWait();  // the next line replaces its screen
    m_ras.dialogue.showReason(rejection.failure);
}

void Registration::onKeepAliveRejectedWithTts(const Rejection& rejection, bool sameServer) {
    logWarning("KA %s", rejection.text);
    const bool mustDiscover = rejection.failure == RAS_DISCOVERY_REQUIRED;
    m_ras.cancelActiveOperations();
    m_ras.connections.dropSecondConnection();
    showUnlessInCall(rejection);
    m_ras.scheduleNextStep(mustDiscover ? pauses::NEW_DISCOVERY_SHOWN : pauses::REFUSED_KEEP_ALIVE_SHOWN,
                           [this, &rejection, sameServer] {
                               m_ras.dialogue.removeStatus();
                               m_ras.channel.RASKeepaliveFailed(rejection.failure, sameServer);
                           });
}

void Registration::onRejected(const Rejection& rejection) {
    switch (rejection.action) {
        case PROMPT_FOR_PASSWORD:
            m_ras.login.onWrongPassword(UserLogin::Refusal::WRONG_PASSWORD);
            break;
        case WAIT_IN_BACKGROUND:
            m_ras.login.onExtensionInUse();
            break;
        case REDISCOVER:
            m_ras.state = CURRENT_STATE_KA_REJECTED;
            m_ras.cancelActiveOperations();
            showUnlessInCall(rejection);
            m_ras.scheduleNextStep(pauses::NEW_DISCOVERY_SHOWN, [this] {
                m_ras.dialogue.removeStatus();
                m_ras.discovery.registerWithGK();
            });
            break;
        case WAIT_FOR_END_OF_CALL:
            m_ras.state = CURRENT_STATE_KA_REJECTED;
            m_ras.cancelActiveOperations();
            m_ras.dialogue.removeStatus();
            m_ras.channel.registerAfterTheCall();
            break;
        case NEXT_SERVER:
        case NEXT_ADDRESS:
        case SAME_ADDRESS_TWICE:
        case EXCLUDE_SERVER:
        case BACKUP_SERVER:
        case NEXT_ADDRESS_OR_RESTART:
        case SAME_ADDRESS:
        case BACK_TO_MAIN_SERVER:
        case WRONG_SET_TYPE:
        case NEXT_ADDRESS_OR_SERVER:
            return registrationFailed(rejection);
    }
    logWarning("%s", rejection.text);
}

void Registration::registrationFailed(const Rejection& rejection) {
    static RateLimitedLog log;
    log.warn("%s", rejection.text);
    m_ras.state = CURRENT_STATE_IDLE;
    m_ras.cancelActiveOperations();
    m_ras.channel.closeOldChannel();
    if (rejection.failure == RAS_RRQ_RETRY_EXHAUSTED)
        return m_ras.failover.RASFailure(rejection);
    if (rejection.failure >= RAS_PASSWORD_ERROR || m_ras.phone.isCallActive() ||
        m_ras.login.showsReason(rejection.failure))
        return tryNextServerLater(rejection);

    sendToTask(TASK_ALERT, ALERT_ERROR_TONE);
    m_ras.login.endBackgroundWait();  // the next line replaces its screen
    m_ras.dialogue.showReason(rejection.failure);
    m_ras.scheduleNextStep(pauses::REFUSAL_SHOWN, [this, &rejection] {
        m_ras.dialogue.removeStatus();
        m_ras.failover.RASFailure(rejection);
    });
}

void Registration::tryNextServerLater(const Rejection& rejection) {
    m_ras.notices.displayDiscover();  // otherwise the phone would seem to work during the pause
    m_ras.scheduleNextStep(pauses::AFTER_USELESS_ANSWER, [this, &rejection] { m_ras.failover.RASFailure(rejection); });
}
