// Chooses the VLAN in which the phone asks for its address. VLAN 0 stands for frames without a tag.
//
// The phone begins in the VLAN of its settings, which the switch and the DHCP server may change. If it gets no address
// there within VLANTEST seconds (0: it waits for ever), it tries frames without a tag, and then both in turn.
//
// After a power failure the servers may start later than the phone. So when it has left that VLAN, the "silent" one,
// for frames without a tag, it still asks there until it has found a call server, and goes back if a server answers.
#pragma once

#include <chrono>
#include <functional>
#include <optional>
#include <set>

class VlanChoice {
public:
    using Clock = std::chrono::steady_clock;

    struct Situation {
        bool hasLink = true;
        bool hasAddress = false;
        // True: the phone follows changes of the VLAN setting. False: only those by the switch; others need a restart.
        bool mayFollowSettings = true;
        bool hasCallServer = false;  // the phone has found a call server
    };

    // Asks for an address in another VLAN, while update() waits. True: a server there has one for the phone.
    using Probe = std::function<bool(int vlan)>;

    explicit VlanChoice(Probe probe);
    int current() const { return m_current; }
    bool isLastChoice() const { return m_current == 0 || m_hasComeBack; }  // no other VLAN is to be tried first

    // Call it several times a second. Answers the VLAN to change to, which is the current one from now on; none: the
    // phone stays where it is.
    std::optional<int> update(const Situation& situation, Clock::time_point now = Clock::now());
    void abandonCurrent();  // moves to VLAN 0. The machine cannot use the current VLAN, so that is not tried again

private:
    bool follow(int wanted);
    bool testHasFailed(const Situation& situation, Clock::time_point now);
    bool silentVlanAnswers(const Situation& situation, Clock::time_point now);

    const Probe m_probe;
    int m_wanted;  // the VLAN that the settings named last
    int m_current;
    std::optional<int> m_silent;
    std::set<int> m_left;  // VLANs that a DHCP server told the phone to leave: two servers must not send it to and fro
    bool m_hasComeBack = false;  // to the silent VLAN, since frames without a tag had no answer either
    bool m_isProven = false;     // the phone has got an address in the current VLAN
    std::optional<Clock::time_point> m_testBegan;
    Clock::time_point m_nextProbe;  // of the silent VLAN
};
