#include "manager/ras/rasComm.h"

#include "manager/ras/registration/receiveTask.h"
#include "manager/ras/serverData/serverSettings.h"
#include "manager/ras/transport/transportAddress.h"
#include "platform/tasks/taskLib.h"

namespace {
constexpr auto UCF_TIMEOUT = 6s;
constexpr auto UCF_POLL_INTERVAL = 20ms;
}  // namespace

CRASComm* CRASComm::getInstance() {
    static CRASComm registration(ReceiveTask::instance().endpoint());
    return &registration;
}

RASState CRASComm::state() const {
    return m_endpoint.state;
}

bool CRASComm::isTtsActive() const {
    return m_endpoint.server.tts();
}

uint32_t CRASComm::moduleId() const {
    return m_endpoint.server.moduleId();
}

void CRASComm::restartLoginTimer() {
    m_endpoint.login.restartLoginTimer();
}

void CRASComm::forceOnHook() {
    m_endpoint.phone.forceOnHook();
}

void CRASComm::onNewAddress(bool takesOverExtension) {
    m_endpoint.scheduler.post([this, takesOverExtension] { m_endpoint.failover.onNewAddress(takesOverExtension); });
}

void CRASComm::requestSwitchInfo() {
    m_endpoint.scheduler.post([this] { m_endpoint.switchInfo.requestSwitchInfo(); });
}

void CRASComm::onRtpSessionEnded() {
    m_endpoint.scheduler.post([this] { m_endpoint.qos.onRtpSessionEnded(); });
}

std::unique_lock<RecursiveMutex> CRASComm::lock() {
    return std::unique_lock(m_endpoint.libUserServices);
}

void CRASComm::logOffPhone(bool promptForLogin) {
    auto held = lock();
    m_endpoint.unregistration.beginLogOff();
    held.unlock();
    const Deadline end(UCF_TIMEOUT);
    while (m_endpoint.unregistration.awaitsUCF() && !end.passed() && taskDelay(UCF_POLL_INTERVAL) == 0) {
    }
    held.lock();
    m_endpoint.unregistration.finishLogOff(promptForLogin);
}

bool CRASComm::usesServer(uint32_t address) {
    const auto held = lock();
    const ServerList* server = m_endpoint.search.servers().currentList();
    return server && server->holds(addressOfIPv4(address));
}

ConnectionParameters CRASComm::connectionParameters() {
    const auto held = lock();
    return m_endpoint.connections.parameters();
}

LinkKeepAlive CRASComm::linkKeepAlive() {
    const auto held = lock();
    return m_endpoint.channel.linkKeepAlive();
}

void CRASComm::onConnected() {
    const auto held = lock();
    m_endpoint.connections.onConnected();
}

void CRASComm::onConnectFailed() {
    const auto held = lock();
    m_endpoint.connections.onConnectFailed();
}

void CRASComm::certFailed(CertificateFault fault) {
    const auto held = lock();
    m_endpoint.failover.certFailed(fault);
}

void CRASComm::certNoLongerValid() {
    const auto held = lock();
    m_endpoint.failover.certNoLongerValid();
}

bool CRASComm::admitsConnectionFrom(const CDSIPAddress& peer) {
    const auto held = lock();
    return m_endpoint.connections.admitsConnectionFrom(peer);
}

bool CRASComm::onFirstConnection(const CDSIPAddress& peer) {
    const auto held = lock();
    return m_endpoint.connections.onFirstConnection(peer);
}

void CRASComm::onSecondConnection(const CDSIPAddress& peer) {
    const auto held = lock();
    m_endpoint.connections.onSecondConnection(peer);
}

void CRASComm::processIncomingMsg(std::span<const uint8_t> message) {
    const auto held = lock();
    m_endpoint.processIncomingMsg(message, RasEndpoint::Origin::TLS);
}

void CRASComm::applyLoginInfoUpdate(const nsd::LoginInfoUpdate& update) {
    auto held = lock();
    const NextStep nextStep = processLoginInfoUpdate(update, m_endpoint);
    held.unlock();
    if (nextStep == NextStep::AWAIT_UI)
        m_endpoint.phone.awaitLoginHandled();
}
