// Simulates ten days of a phone at home. Its gateway rekeys, deletes SAs, loses its state, restarts and rejects the
// phone. The user logs off in the evening and on in the morning.
#include <gmock/gmock.h>

#include <random>

#include "manager/vpn/control/tunnelWatch.h"
#include "manager/vpn/sas/saDatabase.h"
#include "tests/manager/vpn/ike/twoEnds.h"

namespace {

using namespace std::chrono_literals;
using std::chrono::seconds;

constexpr uint32_t LENT = 0x0A630005, SERVER = 0xC0A83202;
const IpsecSelector ALL_OF_PHONE{{LENT, UINT32_MAX}, {}}, ALL_TO_PHONE{{}, {LENT, UINT32_MAX}};

class AtHome {
public:
    AtHome() {
        m_gatewaySas.setNetworks({{PHONE, GATEWAY, ALL_TO_PHONE}});
        m_ends.passes = [this](Packet&) { return !isAway(); };
        build();
    }

    // --- The gateway's actions ---
    void renewKeys() { m_ends.gateway.engine.acquire(ALL_TO_PHONE); }
    void renewPhase1() {
        m_ends.gateway.engine.closeSessions(NotifyGateway::no);
        renewKeys();
    }
    void endSas() {
        m_gatewaySas.endAll();
        m_ends.run(1ms);
    }
    void endPhase1() {  // some gateways also delete the IPsec SAs
        if (m_chance() % 2)
            endSas();
        m_ends.gateway.engine.closeSessions(NotifyGateway::yes);
        m_ends.run(1ms);
    }
    void restart() {
        endPhase1();
        beAway();
    }
    void crash() {
        m_ends.gateway.engine.closeSessions(NotifyGateway::no);
        m_gatewaySas.removeAllOf(PHONE);
        beAway();
    }
    void refuse() {
        IkeTunnel other = tunnelTo(PHONE);
        other.phase2[0].keyBytes = 32;
        m_ends.gateway.engine.setTunnel(other);
        endPhase1();
        beAway();
        m_refuses = true;
    }
    void beAway() { m_awayUntil = m_time + seconds(m_chance() % 100); }

    struct Incident {
        const char* name = "the start";
        void (AtHome::*happens)() = nullptr;
    };
    void live(seconds length, const std::vector<Incident>& incidents) {
        while (m_time < length) {
            const seconds next = m_time + 10min + seconds(m_chance() % 7200);
            while (m_time < next)
                liveOn();
            m_last = incidents[m_chance() % incidents.size()];
            (this->*m_last.happens)();
        }
    }

    // The longest silence during working hours, not counting the time in which the gateway is unavailable.
    seconds longestSilence{0};
    std::string itsCause;

private:
    static void notify(TwoEnds::End& end, std::function<void(IkeEngine&)> request) {
        end.scheduler().post([&end, request = std::move(request)] { request(end.engine); });
    }
    bool isAway() const { return m_time < m_awayUntil && !m_refuses; }

    void liveOn() {
        passSecond();
        const auto hour = m_time % 24h;
        const bool isAtWork = hour >= 8h && hour < 18h;
        if (isAtWork != std::exchange(m_isAtWork, isAtWork))
            m_watch.record(isAtWork ? RegistrationEvent::LOGGING_IN : RegistrationEvent::LOGGED_OFF);
        if (isAtWork && reachesServer()) {
            m_watch.record(RegistrationEvent::REGISTERED);
            m_lastAnswer = m_time;
        }
        const auto agreed = m_ends.phone.listener.told().agreed;
        m_ends.phone.listener.reset();
        const bool wasRefused = std::ranges::any_of(agreed, [](const auto& one) { return !one.second; });
        const bool missesServer = isAtWork && m_time - m_lastAnswer > 20s;
        if (((wasRefused && !m_phoneSas.isComplete()) || missesServer) && m_watch.shouldTest(m_phoneSas.isComplete()))
            repair();
    }

    // --- The phone's tunnel, built as by its supervisor ---
    void repair() {
        for (int second = 0; second < 2; second++)
            passSecond();
        while (m_watch.isTestStillNeeded(m_phoneSas.isComplete()) && !(m_phoneSas.isComplete() && reachesServer())) {
            build();
            passSecond();
        }
    }
    void build() {
        m_ends.phone.engine.closeSessions(NotifyGateway::yes);
        m_phoneSas.clear();
        m_phoneSas.setNetworks({{GATEWAY, PHONE, ALL_OF_PHONE}});
        m_ends.phone.listener.reset();
        m_ends.phone.engine.startXauth(1, m_tunnel, {});
        while (m_ends.phone.listener.told().outcomes.empty())
            passSecond();
        if (m_ends.phone.listener.told().outcomes[0].result != Phase1Result::done)
            return;
        m_ends.phone.engine.requestConfiguration(LENT);
        m_ends.phone.engine.acquire(ALL_OF_PHONE);
        while (m_ends.phone.listener.told().agreed.empty())
            passSecond();
    }

    // --- Packets ---
    static bool passes(SaDatabase& from, uint32_t sender, uint32_t source, uint32_t destination, SaDatabase& to) {
        const auto route = from.routeFor(source, destination);
        const auto* sa = route.pair ? route.pair->sender(IpsecProtocol::esp) : nullptr;
        return sa && to.receiverOf(sender, IpsecProtocol::esp, sa->agreed.spi);
    }
    bool reachesServer() {
        m_phoneSas.recordSent();
        const bool hasAnswer = passes(m_phoneSas, PHONE, LENT, SERVER, m_gatewaySas) && !isAway() &&
                               passes(m_gatewaySas, GATEWAY, SERVER, LENT, m_phoneSas);
        if (hasAnswer)
            m_phoneSas.recordReceived();
        return hasAnswer;
    }

    void passSecond() {
        m_ends.run(1s);
        m_time += 1s;
        if (m_refuses && m_time >= m_awayUntil) {
            m_refuses = false;
            m_ends.gateway.engine.setTunnel(tunnelTo(PHONE));
        }
        if (!m_ends.gateway.engine.status().info)
            m_gatewaySas.removeAllOf(PHONE);
        const bool isSilent = m_isAtWork && m_time >= m_awayUntil && !reachesServer();
        m_silence = isSilent ? m_silence + 1s : 0s;
        if (m_silence > longestSilence) {
            longestSilence = m_silence;
            itsCause = m_last.name;
        }
    }

    std::mt19937 m_chance;
    seconds m_time{0}, m_awayUntil{0}, m_lastAnswer{0}, m_silence{0};
    Incident m_last;
    bool m_isAtWork = false, m_refuses = false;
    SaDatabase m_phoneSas{
        {.acquire = [this](const auto& selector) { notify(m_ends.phone, [=](auto& ike) { ike.acquire(selector); }); },
         .sendDeletes = [this](const auto& sas) { notify(m_ends.phone, [=](auto& ike) { ike.sendDeletes(sas); }); },
         .renew = [this] { notify(m_ends.phone, [](auto& ike) { ike.renew(); }); }},
        [this] { return m_ends.now; }};
    SaDatabase m_gatewaySas{
        {.acquire = [](const auto&) {},
         .sendDeletes = [this](const auto& sas) { notify(m_ends.gateway, [=](auto& ike) { ike.sendDeletes(sas); }); },
         .renew = [] {}},
        [this] { return m_ends.now; }};
    TwoEnds m_ends{&m_phoneSas, &m_gatewaySas};
    TunnelWatch m_watch{[this] { return m_ends.now; }};
    const IkeTunnel m_tunnel = [] {
        IkeTunnel tunnel = tunnelTo(GATEWAY);
        tunnel.lifetime = 8h;
        tunnel.requestsAddress = true;
        return tunnel;
    }();
};

TEST(TenDays, leaveThePhoneWithoutATunnelForSecondsOnly) {
    AtHome home;
    home.live(10 * 24h, {{"the gateway renewed the traffic's keys", &AtHome::renewKeys},
                         {"it renewed phase 1", &AtHome::renewPhase1},
                         {"it ended the keys", &AtHome::endSas},
                         {"it ended phase 1", &AtHome::endPhase1},
                         {"it restarted", &AtHome::restart},
                         {"it crashed", &AtHome::crash},
                         {"it refused the phone for a while", &AtHome::refuse},
                         {"the line was dead", &AtHome::beAway}});
    EXPECT_LE(home.longestSilence, 6s) << "after " << home.itsCause;
}

}  // namespace
