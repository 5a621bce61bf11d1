#include "manager/config/attach/vlanChoice.h"

#include <utility>

#include "core/log/eventLog.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"

namespace {

CDataMgr& settings() {
    return *CDataMgr::getInstance();
}

constexpr std::chrono::seconds PROBE_INTERVAL{15};

// The phone does not enter this VLAN again until its next start. Registration also reads this list before it follows a
// call server that names a VLAN.
void avoid(int vlan) {
    settings().setValue_ushort(eDATA_VLANLIST, vlan, SET_BY_APP);
}

}  // namespace

VlanChoice::VlanChoice(Probe probe)
    : m_probe(std::move(probe)), m_configuredVlan(configuredVlan()), m_currentVlan(m_configuredVlan) {}

std::optional<int> VlanChoice::update(const Situation& situation, Clock::time_point now) {
    const int configured = configuredVlan();
    const bool isNew = std::exchange(m_configuredVlan, configured) != configured;
    if (isNew && (situation.mayFollowSettings || lldpVlanFlags.voiceVlan) && follow(configured)) {
        m_silentVlan.reset();
        m_hasReturned = false;
    } else if (silentVlanAnswers(situation, now)) {
        logNotice("VLAN %d has an address for the phone by now", *m_silentVlan);
        m_currentVlan = *std::exchange(m_silentVlan, std::nullopt);
    } else if (testHasFailed(situation, now)) {
        const int other = m_silentVlan.value_or(0);
        logFailure("Nobody gives the phone an address in VLAN %d: it tries VLAN %d", m_currentVlan, other);
        m_hasReturned = other != 0;
        m_silentVlan = m_currentVlan != 0 ? std::optional(m_currentVlan) : std::nullopt;
        m_currentVlan = other;
        m_nextProbe = now + PROBE_INTERVAL;
    } else {
        return std::nullopt;
    }
    m_hasHadAddress = false;
    m_testStart.reset();
    return m_currentVlan;
}

bool VlanChoice::follow(int configured) {
    const bool isFromSwitch = lldpVlanFlags.voiceVlan;
    if (configured == m_currentVlan)
        return false;
    if (settings().isInVlanList(configured) || (!isFromSwitch && m_abandonedVlans.contains(configured))) {
        logWarning("The phone has been in VLAN %d before, and stays in VLAN %d", configured, m_currentVlan);
        if (m_currentVlan != 0 && configured != 0)  // the setting must contain the VLAN that the phone uses
            setSetting<eDATA_L2QVLAN>(m_currentVlan);
        return false;
    }
    if (!isFromSwitch)
        m_abandonedVlans.insert(m_currentVlan);
    m_currentVlan = configured;
    return true;
}

// Probes the silent VLAN every 15 seconds, and also as soon as the phone gets an address in another one, since the
// servers of both may have just started.
bool VlanChoice::silentVlanAnswers(const Situation& situation, Clock::time_point now) {
    if (situation.hasCallServer)
        m_silentVlan.reset();
    const bool isFirstAddress = situation.hasAddress && !m_hasHadAddress;
    if (!m_silentVlan || !situation.hasLink || (!isFirstAddress && now < m_nextProbe))
        return false;
    m_nextProbe = now + PROBE_INTERVAL;
    return m_probe(*m_silentVlan);
}

bool VlanChoice::testHasFailed(const Situation& situation, Clock::time_point now) {
    if (situation.hasAddress && !std::exchange(m_hasHadAddress, true) && m_silentVlan)
        avoid(*m_silentVlan);
    const std::chrono::seconds timeout(setting<eDATA_VLANTEST>());  // 0 if the phone waits indefinitely
    const bool isTesting = !m_hasHadAddress && (m_currentVlan != 0 || m_silentVlan) && timeout.count() != 0;
    if (!isTesting || !situation.hasLink) {
        m_testStart.reset();
        return false;
    }
    m_testStart = m_testStart.value_or(now);
    return now - *m_testStart >= timeout;
}

void VlanChoice::abandonCurrent() {
    avoid(std::exchange(m_currentVlan, 0));
}
