#include "application/53xx/phone/callMgr.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/phone.h"
#include "manager/ras/dependencies/phoneDependencies.h"
#include "manager/ras/link/signallingLink.h"
#include "manager/ras/media/h245CallControl.h"

namespace {

class PhoneSignallingLink final : public SignallingLink {
    uint16_t pickLocalPort() override { return getCallSigPort(); }
    void connect() override { openTCPconnect(); }
    void listen() override { listenTCPconnect(); }
    bool hasConnection() override { return hasSignallingConnection(); }
    void adoptSecondConnection(Takeover how) override { accept2ndConnect(how == Takeover::WITH_SETUP); }
    void dropSecondConnection() override { dropSecondSocket(); }
    void reset() override { H225Q931CallControl::initialize(); }
    void release() override { H225Q931CallControl::sendReleaseComplete(); }
    void close() override { H225Q931CallControl::closeSignalingChannel(); }

    bool sendRas(std::span<const uint8_t> message) override { return sendRasOverTls(message); }
    void useSession(std::shared_ptr<ICryptoSession> session) override {
        H225Q931CallControl::setCryptoSession(std::move(session));
    }
    void applyKeepAlive(const LinkKeepAlive& keepAlive) override { applyTCPKeepAlive(keepAlive); }
    void SetTOS() override { ::SetTOS(); }

    void endMedia() override {
        H245CallControl::endCallInProgress();
        sendToTask(TASK_PHONE, STOP_RINGING);
        CCallMgr::ResetAllCAs();
    }
};

}  // namespace

SignallingLink& phoneSignallingLink() {
    static PhoneSignallingLink link;
    return link;
}
