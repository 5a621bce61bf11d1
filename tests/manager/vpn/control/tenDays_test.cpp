// Ten days of a phone at home, in simulated time: its gateway renews, ends, forgets, restarts and refuses, and the user logs
// off in the evening and on in the morning.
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
    explicit AtHome(unsigned seed) : m_chance(seed) {
        m_gatewaySas.setNetworks({{PHONE, GATEWAY, ALL_TO_PHONE}});
        m_ends.passes = [this](Packet&) { return !isAway(); };
        build();
    }

    void liveUntil(seconds time) {
        while (m_time < time) {
            passSecond();
            live();
        }
    }

    // --- What the gateway does ---
    void renewKeys() { m_ends.gateway.engine.acquire(ALL_TO_PHONE); }
    void renewPhase1() {
        m_ends.gateway.engine.deleteSas(TellGateway::no);
        renewKeys();
    }
    void endKeys() { m_gatewaySas.endAll(); }
    void endPhase1() {
        if (m_chance() % 2) {  // some do not name the traffic's keys
            endKeys();
            m_ends.run(1ms);
        }
        m_ends.gateway.engine.deleteSas(TellGateway::yes);
    }
    void restart() {
        endPhase1();
        m_ends.run(1ms);
        beAway();
    }
    void crash() {
        m_ends.gateway.engine.deleteSas(TellGateway::no);
        m_gatewaySas.endAllOf(PHONE);
        beAway();
    }
    void beAway() { m_awayUntil = m_time + seconds(m_chance() % 100); }
    void refuse() {
        IkeTunnel other = tunnelTo(PHONE);
        other.phase2[0].keyOctets = 32;
        m_ends.gateway.engine.know(other);
        endPhase1();
        beAway();
        m_refuses = true;
    }

    seconds longestSilence{0};
    std::function<void()> atSilence = [] {};

private:
    static void tell(TwoEnds::End& end, std::function<void(IkeEngine&)> wish) {
        end.agenda().post([&end, wish = std::move(wish)] { wish(end.engine); });
    }
    bool isAway() const { return m_time < m_awayUntil && !m_refuses; }

    // --- The phone ---
    void build() {  // as the phone does, and waits
        m_ends.phone.engine.deleteSas(TellGateway::yes);
        m_phoneSas.clear();
        m_phoneSas.setNetworks({{GATEWAY, PHONE, ALL_OF_PHONE}});
        m_ends.phone.owner.forget();
        m_ends.phone.engine.startXauth(1, m_tunnel, {});
        while (m_ends.phone.owner.told().outcomes.empty())
            passSecond();
        if (m_ends.phone.owner.told().outcomes[0].result != Phase1Result::done)
            return;
        m_ends.phone.engine.requestConfiguration(LENT);
        m_ends.phone.engine.acquire(ALL_OF_PHONE);
        while (m_ends.phone.owner.told().agreed.empty())
            passSecond();
    }
    void mend() {
        for (int second = 0; second < 2; second++)
            passSecond();
        while (m_watch.isStillDue(m_phoneSas.isComplete()) && !(m_phoneSas.isComplete() && reachesServer())) {
            build();
            passSecond();
        }
    }
    void live() {
        const auto hour = m_time % 24h;
        const bool isAtWork = hour >= 8h && hour < 18h;
        if (isAtWork != std::exchange(m_isAtWork, isAtWork))
            m_watch.note(isAtWork ? RegistrationNews::LOGGING_IN : RegistrationNews::LOGGED_OFF);
        if (isAtWork && reachesServer()) {
            m_watch.note(RegistrationNews::REGISTERED);
            m_lastAnswer = m_time;
        }
        const auto agreed = m_ends.phone.owner.told().agreed;
        m_ends.phone.owner.forget();
        const bool lacksKeys = !m_phoneSas.isComplete() && std::ranges::any_of(agreed, [](const auto& one) { return !one.second; });
        const bool missesServer = isAtWork && m_time - m_lastAnswer > PATIENCE_WITH_SERVER;
        if ((lacksKeys || missesServer) && m_watch.isLookDue(m_phoneSas.isComplete()))
            mend();
    }

    // --- Packets ---
    static bool passes(SaDatabase& from, uint32_t sender, uint32_t source, uint32_t destination, SaDatabase& to) {
        const auto road = from.roadFor(source, destination);
        return road.pair && to.receiverOf(sender, IpsecProtocol::esp, road.pair->sender(IpsecProtocol::esp)->agreed.spi);
    }
    bool reachesServer() {
        m_phoneSas.noteSent();
        return passes(m_phoneSas, PHONE, LENT, SERVER, m_gatewaySas) && !isAway() &&
               passes(m_gatewaySas, GATEWAY, SERVER, LENT, m_phoneSas);
    }

    void passSecond() {
        m_ends.run(1s);
        m_time += 1s;
        if (m_refuses && m_time >= m_awayUntil) {
            m_refuses = false;
            m_ends.gateway.engine.know(tunnelTo(PHONE));
        }
        if (!m_ends.gateway.engine.status().facts)  // many end the traffic's keys with phase 1
            m_gatewaySas.endAllOf(PHONE);
        const bool isSilent = m_isAtWork && m_time >= m_awayUntil && !reachesServer();
        m_silence = isSilent ? m_silence + 1s : 0s;
        if (m_silence > longestSilence) {
            longestSilence = m_silence;
            atSilence();
        }
    }

    static constexpr seconds PATIENCE_WITH_SERVER = 20s;

    std::mt19937 m_chance;
    seconds m_time{0}, m_awayUntil{0}, m_lastAnswer{0}, m_silence{0};
    bool m_isAtWork = false, m_refuses = false;
    SaDatabase m_phoneSas{
        {.needed = [this](const auto& selector) { tell(m_ends.phone, [=](auto& ike) { ike.acquire(selector); }); },
         .gone = [this](const auto& sas) { tell(m_ends.phone, [=](auto& ike) { ike.tellOfDeleted(sas); }); },
         .doubted = [this] { tell(m_ends.phone, [](auto& ike) { ike.renew(); }); }},
        [this] { return m_ends.now; }};
    SaDatabase m_gatewaySas{
        {.needed = [](const auto&) {},
         .gone = [this](const auto& sas) { tell(m_ends.gateway, [=](auto& ike) { ike.tellOfDeleted(sas); }); },
         .doubted = [] {}},
        [this] { return m_ends.now; }};
    TwoEnds m_ends{&m_phoneSas, &m_gatewaySas};
    TunnelWatch m_watch{[this] { return m_ends.now; }};
    const IkeTunnel m_tunnel = [] {
        IkeTunnel tunnel = tunnelTo(GATEWAY);
        tunnel.lifetime = 8h;
        tunnel.asksForAddress = true;
        return tunnel;
    }();
};

TEST(TenDays, leaveThePhoneWithoutATunnelForSecondsOnly) {
    struct Incident {
        const char* what;
        void (AtHome::*happens)();
    };
    constexpr Incident INCIDENTS[] = {
        {"renews keys", &AtHome::renewKeys}, {"renews phase 1", &AtHome::renewPhase1}, {"ends keys", &AtHome::endKeys},
        {"ends phase 1", &AtHome::endPhase1}, {"restarts", &AtHome::restart},          {"crashes", &AtHome::crash},
        {"is away", &AtHome::beAway},        {"refuses", &AtHome::refuse},
    };
    const char* const seedText = getenv("SEED");
    const unsigned seed = seedText ? atoi(seedText) : 1;
    std::mt19937 chance(seed);
    AtHome home(seed);
    seconds time{0};
    std::string last;
    home.atSilence = [&] {
        if (home.longestSilence > seconds(getenv("OVER") ? atoi(getenv("OVER")) : 3))
            std::cerr << home.longestSilence.count() << " s silent after " << last << " at " << time.count() / 3600. << "\n";
    };
    while (time < 10 * 24h) {
        time += 10min + seconds(chance() % 7200);
        home.liveUntil(time);
        const Incident& incident = INCIDENTS[chance() % std::size(INCIDENTS)];
        last = incident.what;
        (home.*incident.happens)();
    }
    EXPECT_LE(home.longestSilence, 30s);
}

}  // namespace
