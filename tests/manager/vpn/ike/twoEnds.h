// Connects two instances of the phone's IKE, in simulated time and over a network that a test can disturb.
#pragma once

#include <deque>

#include "manager/vpn/ike/engine/ikeEngine.h"
#include "tests/manager/vpn/ike/tunnelListener.h"

constexpr uint32_t PHONE = 0x0A01010A;
constexpr uint32_t GATEWAY = 0x0A010101;
const IpsecSelector EVERYTHING{{0x0A630005, UINT32_MAX}, {}};

// Serves both ends: identity, secret and proposals are the same whichever address is given, so the
// two ends agree unless a test changes one of them.
inline IkeTunnel tunnelTo(uint32_t gateway) {
    IkeTunnel tunnel{.gateway = gateway, .mode = IkeMode::main, .authentication = IkeAuthentication::sharedSecret};
    tunnel.identity.data = {'a'};
    tunnel.secret = {'s', 'e', 's', 'a', 'm'};
    tunnel.phase1 = {{IkeCipher::aes, 16}};
    tunnel.phase2 = {{.keyBytes = 16, .lifetime = std::chrono::hours(1)}};
    return tunnel;
}

struct Packet {
    IkePath path;  // as seen by the sender
    Octets octets;
};

// Both ends append to one wire and read one clock. Nothing moves by itself: packets are delivered
// and time passes only within run().
class TwoEnds {
public:
    using Time = Scheduler::Clock::time_point;

    class End final : private IkeTransport {
    public:
        End(TwoEnds& network, uint32_t address, IpsecSas* sas = nullptr)  // by default its listener stores them
            : m_network(network),
              m_scheduler([&] { return network.now; }, [] {}),
              engine(m_scheduler, *this, sas ? *sas : listener, listener, address) {}

        Scheduler& scheduler() { return m_scheduler; }

    private:
        void send(const IkePath& path, OctetView message) override {
            m_network.wire.push_back({path, {message.begin(), message.end()}});
        }
        NatOffers natOffers() const override { return {.toPort4500 = true}; }
        uint16_t portWithoutNat() const override { return IKE_PORT; }
        void openTcp(uint32_t, std::function<void(bool)> opened) override { opened(true); }
        void closeTcp() override {}

        TwoEnds& m_network;
        Scheduler m_scheduler;

    public:
        // Initialized in the order of declaration: the engine comes last because it keeps working
        // with the scheduler and the listener.
        TunnelListener listener;
        IkeEngine engine;
    };

    // The clock and the wire stand before the ends, whose schedulers and transports refer to them.
    Time now{std::chrono::hours(1)};
    std::deque<Packet> wire;
    std::function<bool(Packet&)> passes = [](Packet&) { return true; };  // may change the packet
    End phone, gateway;

    explicit TwoEnds(IpsecSas* phoneSas = nullptr, IpsecSas* gatewaySas = nullptr)
        : phone(*this, PHONE, phoneSas), gateway(*this, GATEWAY, gatewaySas) {
        // The gateway is set up as if the phone were its gateway, so it can respond before a test
        // has configured anything.
        gateway.engine.setTunnel(tunnelTo(PHONE));
    }

    void deliver(const Packet& packet) {
        const IkePath& way = packet.path;
        End& receiver = way.gateway == PHONE ? phone : gateway;
        receiver.engine.handleMessage({way.gateway, way.remotePort, way.localAddress, way.localPort}, packet.octets);
    }

    // The wire must not be empty.
    Packet takeFromWire() {
        Packet packet = std::move(wire.front());
        wire.pop_front();
        return packet;
    }

    // Returns the first message of a phase 1 that an attacker starts with the gateway's address.
    Packet callOfStranger(IkeMode mode) {
        End stranger(*this, GATEWAY);
        IkeTunnel tunnel = tunnelTo(PHONE);
        tunnel.mode = mode;
        stranger.engine.setTunnel(tunnel);
        stranger.engine.acquire(EVERYTHING);
        // The stranger shares the wire, so this takes its message only if the wire was empty
        // before. The stranger itself is gone on return and answers nothing.
        return takeFromWire();
    }

    // Delivers packets and runs due steps until both ends are quiet, then jumps to the next due
    // step, at most to the end. With run(1s) and a step due after 400 ms, the clock goes to 400
    // ms, the step runs, and then the clock goes to 1 s. A step due exactly at the end waits for
    // the next call.
    void run(std::chrono::milliseconds time) {
        for (const Time end = now + time;;) {
            while (!wire.empty()) {
                // The packet leaves the wire before passes() sees it, so that function may queue
                // packets of its own.
                Packet packet = takeFromWire();
                if (passes(packet))
                    deliver(packet);
            }
            phone.scheduler().runDueSteps();
            gateway.scheduler().runDueSteps();
            // Due steps may have sent something. It has to arrive before the clock moves.
            if (!wire.empty())
                continue;
            Time next = end;
            for (End* one : {&phone, &gateway})
                next = std::min(next, one->scheduler().nextDue().value_or(end));
            now = std::max(now, next);
            if (now >= end)
                return;
        }
    }

    // Negotiates a new pair of SAs. Returns whether this has succeeded.
    bool connect(const IkeTunnel& tunnel = tunnelTo(GATEWAY)) {
        // Counts the pairs recorded by the phone's listener. Exactly one more must appear, so a
        // second negotiation within the 20 seconds counts as a failure, too.
        const size_t before = phone.listener.told().pairs.size();
        phone.engine.setTunnel(tunnel);
        phone.engine.acquire(EVERYTHING);
        run(std::chrono::seconds(20));
        return phone.listener.told().pairs.size() == before + 1 && phone.listener.told().agreed.back().second;
    }
};
