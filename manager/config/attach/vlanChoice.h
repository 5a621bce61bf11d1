// In which VLAN the phone asks for its address: in the one that its settings name, which the switch and the DHCP server
// may change, unless nobody answers there. VLAN 0 stands for frames without a tag.
//
// Until it hears a call server, a phone that has left a silent VLAN goes on asking there: after a power cut the servers
// are later than the phone.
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
        bool mayFollowSettings = true;  // false: whoever has changed them restarts the phone himself
        bool hasCallServer = false;
    };

    using Probe = std::function<bool(int vlan)>;  // whether a server has an address there

    explicit VlanChoice(Probe probe);
    int current() const { return m_current; }
    bool hasAskedEverywhere() const { return m_current == 0 || m_hasComeBack; }  // but here

    // Asked again and again: another VLAN, which is the current one from now on; none to stay.
    std::optional<int> next(const Situation& situation, Clock::time_point now = Clock::now());
    void giveUp();  // there is no way into the current one

private:
    bool follow(int wanted);
    bool testHasFailed(const Situation& situation, Clock::time_point now);
    bool silentVlanAnswers(const Situation& situation, Clock::time_point now);

    const Probe m_probe;
    int m_wanted;  // what the settings said last
    int m_current;
    std::optional<int> m_silent;  // left since nobody answered there
    std::set<int> m_left;         // since a server there said so: two servers must not send the phone to and fro
    bool m_hasComeBack = false;   // to the current one, since the frames without a tag had no answer either
    bool m_isProven = false;      // the current one has given an address
    std::optional<Clock::time_point> m_testBegan;
    Clock::time_point m_nextProbe;  // of the silent one
};
