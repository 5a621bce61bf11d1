#include "manager/ras/exchanges/keepAlive.h"

#include <algorithm>

#include "core/log/eventLog.h"
#include "manager/ras/registration/rasDelegates.h"
#include "manager/ras/registration/rasEndpoint.h"

using namespace std::chrono_literals;
using std::chrono::milliseconds;
using std::chrono::seconds;

namespace {

// How long before the end of the registration a keep-alive is sent.
constexpr auto LEAD_TIME = 5s;
constexpr auto SHORT_LEAD_TIME = 100ms;
constexpr auto LAST_RETRY_LEAD_TIME = 30s;

constexpr auto FALLBACK_TIME_TO_LIVE = 10s;
constexpr auto TIMEOUT_WITHOUT_TTS = 45s;
constexpr auto SHORT_TIMEOUT = 3s;
constexpr auto LONG_TIMEOUT_THRESHOLD = 60s;

}  // namespace

KeepAlive::KeepAlive(RasEndpoint& ras)
    : m_ras(ras),
      m_timers{Scheduler::Timer(ras.scheduler), Scheduler::Timer(ras.scheduler), Scheduler::Timer(ras.scheduler)},
      m_shortTtlTimer(ras.scheduler) {}

// The phone sends each keep-alive five seconds early. With a shorter time to live it would send them without a pause.
void KeepAlive::setTimeToLive(uint32_t time) {
    m_timeToLive = time != 0 && seconds(time) <= LEAD_TIME ? FALLBACK_TIME_TO_LIVE : seconds(time);
}

void KeepAlive::startKeepAliveTimers() {
    stopKeepAlive();
    if (m_timeToLive == 0s)
        return;
    const auto send = [this] { sendNow(); };
    if (!m_ras.server.tts() || m_ras.server.tls)
        return m_timers[0].start(m_timeToLive - LEAD_TIME, send);
    const milliseconds time = m_timeToLive, first = time * 75 / 100, last = time - LAST_RETRY_LEAD_TIME;
    m_timers[0].start(first, send);
    m_timers[1].start(time * 85 / 100, send);
    if (last > first)  // with a short time to live, it would be sent too early
        m_timers[2].start(last, send);
}

void KeepAlive::stopKeepAlive() {
    for (Scheduler::Timer& timer : m_timers)
        timer.cancel();
}

void KeepAlive::startShortKeepAlive() {
    m_usesShortTtl = true;
    if (m_timeToLive != 0s)
        m_shortTtlTimer.start(m_ras.server.shortTtl() - SHORT_LEAD_TIME, [this] { sendNow(); });
}

void KeepAlive::stopshortKeepAlive() {
    m_usesShortTtl = false;
    m_shortTtlTimer.cancel();
}

void KeepAlive::stopBoth() {
    stopKeepAlive();
    stopshortKeepAlive();
}

void KeepAlive::sendNow() {
    m_ras.connections.onRequestToServer();
    const bool sent = m_ras.transactions.sendRASMsg(
        RasRequestCode::keepAlive,
        m_ras.requests.keepAliveRRQMsg(m_usesShortTtl ? m_ras.server.shortTtl() : m_timeToLive),
        {.timeout = [this](seconds usual, int retriesLeft) { return timeout(usual, retriesLeft); },
         .beforeRetransmission = [this] { return m_ras.channel.beforeKeepAliveRetransmission(); },
         .onUnanswered = [this] { onTimeout(); }});
    if (!sent)
        logWarning("Keep alive timer task: sending RRQ failed");
}

// Returns how long to wait for an answer. A request is sent three times. With TTS and a long time to live, these are
// spread over it, up to its last half minute.
seconds KeepAlive::timeout(seconds usual, int retriesLeft) const {
    if (!m_ras.server.tts())
        return TIMEOUT_WITHOUT_TTS;
    if (m_usesShortTtl)
        return retriesLeft > 0 ? SHORT_TIMEOUT : 2 * SHORT_TIMEOUT;
    if (usual <= LONG_TIMEOUT_THRESHOLD)
        return usual;
    if (retriesLeft == 0)
        return std::max<seconds>(usual * 15 / 100 - LAST_RETRY_LEAD_TIME, SHORT_TIMEOUT);
    return retriesLeft == 1 ? usual / 10 : usual * 3 / 4;
}

void KeepAlive::processRCF(const h225::RegistrationConfirm& confirm) {
    m_ras.search.registrationSearchTime.clear();
    m_ras.unregistration.onStillRegistered();
    if (m_ras.state == STATE_ARE_UTHERE)
        m_ras.connections.onServerAlive();
    if (!confirm.timeToLive)
        return;
    if (!m_usesShortTtl) {
        setTimeToLive(*confirm.timeToLive);
        startKeepAliveTimers();
        return VPNNotifyRAS(RegistrationEvent::REGISTERED);
    }

    const bool sameServer = m_ras.server.isSameServer(confirm.gatekeeperIdentifier);
    if (sameServer) {
        startShortKeepAlive();
    } else {
        logWarning("KA RCF module ID mismatch");
        m_ras.unregistration.sendURQ();
    }
    m_ras.channel.ServerPriorityChanged(sameServer);
}

// Without TTS, the phone just continues: only the loss of the signalling connection shows that the server is gone.
void KeepAlive::onTimeout() {
    logWarning("KA RRQ Timeout");
    if (m_ras.state == STATE_ARE_UTHERE)
        m_ras.connections.onServerTimeout();
    else if (m_ras.server.tts())
        m_ras.channel.onKeepAliveTimeout();
    else
        startKeepAliveTimers();
}
