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

VlanChoice::VlanChoice(Probe probe) : m_probe(std::move(probe)), m_wanted(configuredVlan()), m_current(m_wanted) {}

std::optional<int> VlanChoice::update(const Situation& situation, Clock::time_point now) {
    const int wanted = configuredVlan();
    const bool isNew = std::exchange(m_wanted, wanted) != wanted;
    if (isNew && (situation.mayFollowSettings || lldpVlanFlags.voiceVlan) && follow(wanted)) {
        m_silent.reset();
        m_hasReturned = false;
    } else if (silentVlanAnswers(situation, now)) {
        logNotice("VLAN %d has an address for the phone by now", *m_silent);
        m_current = *std::exchange(m_silent, std::nullopt);
    } else if (testHasFailed(situation, now)) {
        const int other = m_silent.value_or(0);
        logFailure("Nobody gives the phone an address in VLAN %d: it tries VLAN %d", m_current, other);
        m_hasReturned = other != 0;
        m_silent = m_current != 0 ? std::optional(m_current) : std::nullopt;
        m_current = other;
        m_nextProbe = now + PROBE_INTERVAL;
    } else {
        return std::nullopt;
    }
    m_isProven = false;
    m_testStart.reset();
    return m_current;
}

bool VlanChoice::follow(int wanted) {
    const bool isFromSwitch = lldpVlanFlags.voiceVlan;
    if (wanted == m_current)
        return false;
    if (settings().isInVlanList(wanted) || (!isFromSwitch && m_left.contains(wanted))) {
        logWarning("The phone has been in VLAN %d before, and stays in VLAN %d", wanted, m_current);
        if (m_current != 0 && wanted != 0)  // the setting must contain the VLAN that the phone uses
            setSetting<eDATA_L2QVLAN>(m_current);
        return false;
    }
    if (!isFromSwitch)
        m_left.insert(m_current);
    m_current = wanted;
    return true;
}

// Probes the silent VLAN every 15 seconds, and also as soon as the phone gets an address in another one, since the
// servers of both may have just started.
bool VlanChoice::silentVlanAnswers(const Situation& situation, Clock::time_point now) {
    if (situation.hasCallServer)
        m_silent.reset();
    const bool isFirstAddress = situation.hasAddress && !m_isProven;
    if (!m_silent || !situation.hasLink || (!isFirstAddress && now < m_nextProbe))
        return false;
    m_nextProbe = now + PROBE_INTERVAL;
    return m_probe(*m_silent);
}

bool VlanChoice::testHasFailed(const Situation& situation, Clock::time_point now) {
    if (situation.hasAddress && !std::exchange(m_isProven, true) && m_silent)
        avoid(*m_silent);
    const std::chrono::seconds timeout(setting<eDATA_VLANTEST>());  // 0 if the phone waits indefinitely
    const bool isTesting = !m_isProven && (m_current != 0 || m_silent) && timeout.count() != 0;
    if (!isTesting || !situation.hasLink) {
        m_testStart.reset();
        return false;
    }
    m_testStart = m_testStart.value_or(now);
    return now - *m_testStart >= timeout;
}

void VlanChoice::abandonCurrent() {
    avoid(std::exchange(m_current, 0));
}
