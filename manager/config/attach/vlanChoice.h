// Selects the VLAN in which the phone requests its address. VLAN 0 means untagged frames.
//
// The phone starts in the VLAN of its settings, which the switch and the DHCP server may change. If it gets no address
// there within VLANTEST seconds, it tries untagged frames, and then alternates between the two. If VLANTEST is 0, it
// waits indefinitely.
//
// After a power failure the servers may start later than the phone. So after a change from its VLAN to untagged frames,
// the phone keeps probing that VLAN, called the "silent" one, until it has found a call server. It returns there if a
// DHCP server answers.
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
        // True if the phone follows all changes of the VLAN setting; false if only those from the switch, while others
        // need a restart.
        bool mayFollowSettings = true;
        bool hasCallServer = false;
    };

    // Tests whether the phone would get an address in another VLAN. Blocks update().
    using Probe = std::function<bool(int vlan)>;

    explicit VlanChoice(Probe probe);
    int current() const { return m_currentVlan; }
    bool isLastChoice() const { return m_currentVlan == 0 || m_hasReturned; }  // there is no other VLAN to try first

    // Call several times a second. Returns the VLAN to change to, which is now the current one, or std::nullopt if the
    // phone stays where it is.
    std::optional<int> update(const Situation& situation, Clock::time_point now = Clock::now());
    // Call if the machine cannot use the current VLAN: changes to VLAN 0, and does not try the other again.
    void abandonCurrent();

private:
    bool follow(int configured);
    bool testHasFailed(const Situation& situation, Clock::time_point now);
    bool silentVlanAnswers(const Situation& situation, Clock::time_point now);

    const Probe m_probe;
    int m_configuredVlan;  // the last VLAN in the settings
    int m_currentVlan;
    std::optional<int> m_silentVlan;
    // VLANs that a DHCP server has told the phone to leave. Prevents two servers from sending it back and forth.
    std::set<int> m_abandonedVlans;
    // The phone has returned to its VLAN, since there was no answer to untagged frames either.
    bool m_hasReturned = false;
    bool m_hasHadAddress = false;  // in the current VLAN
    std::optional<Clock::time_point> m_testStart;
    Clock::time_point m_nextProbe;  // of the silent VLAN
};
