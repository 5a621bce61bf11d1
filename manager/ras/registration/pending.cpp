// What is not built yet.
#include "manager/ras/h323Control.h"
#include "manager/ras/rasComm.h"
#include "manager/ras/rasMain.h"

struct RasEndpoint {
    RecursiveMutex libUserServices;
};
static RasEndpoint endpoint;

void RASstart() {}
void RASlogin(const std::string&, const std::string&) {}
void RASreregister() {}
void RASexit() {}
int rasReceiveTask() {
    return 0;
}

CRASComm* CRASComm::getInstance() {
    static CRASComm one(endpoint);
    return &one;
}
RASState CRASComm::state() const {
    return CURRENT_STATE_IDLE;
}
bool CRASComm::isTtsActive() const {
    return false;
}
uint32_t CRASComm::moduleId() const {
    return 0;
}
bool CRASComm::hasPasswordError() const {
    return false;
}
void CRASComm::clearPasswordError() {}
void CRASComm::restartLoginTimer() {}
void CRASComm::forceOnHook(bool) {}
std::unique_lock<RecursiveMutex> CRASComm::lock() {
    return std::unique_lock(m_endpoint.libUserServices);
}
void CRASComm::logOffPhone(bool, bool) {}
void CRASComm::stopKeepAlive() {}
void CRASComm::setForcedLogin(bool) {}
SignallingPlan CRASComm::signallingPlan() {
    return {};
}
LinkKeepAlive CRASComm::linkKeepAlive() {
    return {};
}
void CRASComm::onConnected() {}
void CRASComm::onConnectFailed() {}
void CRASComm::certFailed() {}
bool CRASComm::admitsConnectionFrom(const CDSIPAddress&) {
    return false;
}
bool CRASComm::onFirstConnection(const CDSIPAddress&) {
    return false;
}
void CRASComm::onSecondConnection(const CDSIPAddress&) {}
void CRASComm::processIncomingMsg(std::span<const uint8_t>) {}
bool CRASComm::applyLoginInfoUpdate(const nsd::LoginInfoUpdate&) {
    return false;
}
void CRASComm::requestSwitchInfo() {}
void CRASComm::onRtpSessionEnded() {}

H323Control* H323Control::getInstance() {
    static H323Control one(endpoint);
    return &one;
}
bool H323Control::isInFailover(bool) const {
    return false;
}
bool H323Control::GetCallState() const {
    return false;
}
bool H323Control::isRebooting() const {
    return false;
}
void H323Control::setRebooting() {}
bool H323Control::isRecoveringLink() const {
    return false;
}
void H323Control::clearLinkRecovery() {}
void H323Control::CSChannelREquesting() {}
void H323Control::CSChannelActive() {}
void H323Control::CSChannelFailed() {}
void H323Control::CSChannelClosedByServer() {}
void H323Control::ReleaseCompleteOnCall() {}
void H323Control::serverSentFin() {}
void H323Control::EndCall() {}
