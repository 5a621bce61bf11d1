#include "manager/ras/h323Control.h"

#include <mutex>

#include "manager/ras/registration/receiveTask.h"

namespace {

void notify(RasEndpoint& endpoint, void (ChannelRecovery::*event)()) {
    const std::lock_guard lock(endpoint.libUserServices);
    (endpoint.channel.*event)();
}

}  // namespace

H323Control* H323Control::getInstance() {
    static H323Control control(ReceiveTask::instance().endpoint());
    return &control;
}

bool H323Control::isInFailover(bool evenWithoutTts) const {
    return m_endpoint.channel.isInFailover(evenWithoutTts);
}

bool H323Control::GetCallState() const {
    return m_endpoint.phone.isCallActive();
}

bool H323Control::isRebooting() const {
    return m_endpoint.rebooting;
}

void H323Control::prepareRestart() {
    m_endpoint.rebooting = true;
}

bool H323Control::isRecoveringChannel() const {
    return m_endpoint.channel.recoveringChannel;
}

void H323Control::CSChannelREquesting() {
    m_endpoint.scheduler.post([this] { m_endpoint.channel.CSChannelREquesting(); });
}

void H323Control::EndCall() {
    m_endpoint.scheduler.post([this] { m_endpoint.channel.EndCall(); });
}

void H323Control::CSChannelActive() {
    notify(m_endpoint, &ChannelRecovery::CSChannelActive);
}

void H323Control::CSChannelFailed() {
    notify(m_endpoint, &ChannelRecovery::CSChannelFailed);
}

void H323Control::CSChannelClosedByServer() {
    notify(m_endpoint, &ChannelRecovery::CSChannelClosedByServer);
}

void H323Control::ReleaseCompleteOnCall() {
    notify(m_endpoint, &ChannelRecovery::ReleaseCompleteOnCall);
}

void H323Control::serverSentFin() {
    notify(m_endpoint, &ChannelRecovery::serverSentFin);
}
