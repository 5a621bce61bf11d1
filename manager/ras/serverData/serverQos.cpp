/*
 * Merges the server's parameters into one policy, stores the values and passes them on to the
 * tasks and sockets concerned. RTCP and RSVP skip the policy and go to the QoS task while the list
 * is being read. Work that cannot be done at once is kept in m_qosState, which require() raises
 * and which returns to NONE only when the sockets have been marked. parseQosSeq() ends with an
 * attempt to do that work, and onRtpSessionEnded() makes another one after a call.
 */
#include "manager/ras/serverData/serverQos.h"

#include <algorithm>

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "core/messages/to/qos.h"
#include "manager/config/dhcp/dhcpLease.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "manager/ras/registration/rasEndpoint.h"

using nsd::ServiceChoice;

namespace {

// A layer 2 tag from the server: a flag, 3 bits for the priority and 12 for the VLAN. Without the flag, the phone
// ignores the tag.
constexpr uint16_t VLAN_MASK = 0x0FFF;
constexpr int PRIORITY_SHIFT = 12;
constexpr uint16_t PRIORITY_MASK = 0x7;
constexpr uint16_t TAGGED_FLAG = 0x8000;

constexpr uint16_t DSCP_MASK = 0x3F;
constexpr nsd::L4PortRange DEFAULT_SIGNALLING_PORTS{1500, 6500};

struct ServicePolicy {
    std::optional<uint16_t> priority;
    std::optional<uint16_t> dscp;
    std::optional<nsd::L4PortRange> ports;
};

// Stores the value, if any. Returns true if this has changed the setting.
template <DATA_TAG tag, class Value>
bool change(const std::optional<Value>& wanted) {
    // The comparison comes before the write, so an equal value is not written again. Callers use
    // the result to send messages or mark sockets only after a real change.
    return wanted && *wanted != setting<tag>() && setSetting<tag>(*wanted);
}

void applyRtcp(const nsd::RtcpParameters& rtcp) {
    change<eDATA_RTCPCONT>(rtcp.rtcpEnable);
    change<eDATA_RTCPFLOW>(rtcp.reportPeriod);
    RtcpUpdate update{.enabled = rtcp.rtcpEnable, .reportPeriod = rtcp.reportPeriod};
    if (rtcp.monitor)
        update.monitor = {rtcp.monitor->address, rtcp.monitor->port};
    sendToTask(TASK_QOS, QOS_UPDATE, {.rtcp = update});
}

void applyRsvp(const nsd::RsvpParameters& rsvp) {
    const bool guaranteed = rsvp.profile == nsd::RsvpProfile::guaranteedService;
    change<eDATA_RSVPCONT>(rsvp.rsvpEnable);
    change<eDATA_RSVPRFRSH>(rsvp.refreshRate);
    change<eDATA_RSVPRTRY>(rsvp.retryOnFailure);
    // The setting has the opposite sense of the flag in the message below: false for
    // guaranteedService, true for controlledLoad. Another profile, or none, leaves the stored
    // value alone.
    if (guaranteed || rsvp.profile == nsd::RsvpProfile::controlledLoad)
        setSetting<eDATA_RSVPPROF>(!guaranteed);
    sendToTask(TASK_QOS, QOS_UPDATE,
               {.rsvp = RsvpUpdate{.enabled = rsvp.rsvpEnable,
                                   .refreshRate = rsvp.refreshRate,
                                   .retryOnFailure = rsvp.retryOnFailure,
                                   .guaranteedService = guaranteed}});
}

}  // namespace

// The parameters of one list, merged by service. A later parameter overwrites only the fields that
// it carries. There is a single tag, the last one received, because the phone as a whole is in one
// VLAN, while each service keeps its own priority.
struct ServerQos::Policy {
    std::optional<uint16_t> tag;
    ServicePolicy signalling;
    ServicePolicy audio;
    ServicePolicy bestEffort;

    void add(const nsd::QoSParameterValue& parameter) {
        ServicePolicy& service = parameter.serviceChoice == ServiceChoice::signalling ? signalling
                                 : parameter.serviceChoice == ServiceChoice::audio    ? audio
                                                                                      : bestEffort;
        if (parameter.layer2Tag) {
            tag = parameter.layer2Tag;
            // The shift binds more tightly than the mask. Tag 0xC00A, for example, has the flag
            // set, priority 4 and VLAN 10.
            service.priority = *tag >> PRIORITY_SHIFT & PRIORITY_MASK;
        }
        if (parameter.dscp)
            service.dscp = *parameter.dscp & DSCP_MASK;
        if (parameter.l4PortRange)
            service.ports = parameter.l4PortRange;
    }
};

void ServerQos::parseQosSeq(const std::vector<nsd::QoSParameterValue>& parameters, Phase phase) {
    Policy policy;
    for (const nsd::QoSParameterValue& parameter : parameters) {
        // Services beyond bbe do not enter the policy, or they would be taken for best effort.
        // Their RTCP and RSVP parameters still count.
        if (parameter.serviceChoice <= ServiceChoice::bbe)
            policy.add(parameter);
        if (parameter.rtcpParameters)
            applyRtcp(*parameter.rtcpParameters);
        if (parameter.rsvpParameters)
            applyRsvp(*parameter.rsvpParameters);
    }
    if (policy.bestEffort.dscp)
        sendToTask(TASK_QOS, QOS_UPDATE, {.bestEffortDscp = policy.bestEffort.dscp});
    // Must come before activateQos(), which acts on the state that this call sets.
    processQos(policy, phase);
    activateQos(phase);
}

// New ports and a new layer 2 priority of the audio take effect with the next socket.
void ServerQos::processQos(const Policy& policy, Phase phase) {
    // A tag without the flag, or any tag while eDATA_L2QSTAT is off, changes neither the VLAN nor
    // the priorities. Clearing eDATA_NVMCVLAN also means that applyVlan() no longer sees the
    // current VLAN as the server's choice, and will not leave it unless it is 0.
    if (policy.tag && (!setting<eDATA_L2QSTAT>() || !(*policy.tag & TAGGED_FLAG))) {
        setSetting<eDATA_NVMCVLAN>(0);
    } else if (policy.tag && applyVlan(*policy.tag & VLAN_MASK, phase)) {
        change<eDATA_L2QAUD>(policy.audio.priority);
        // The signalling sockets are already open, so they must be marked again.
        if (change<eDATA_L2QSIG>(policy.signalling.priority))
            require(Activation::MARK_SOCKETS);
    }
    if (change<eDATA_DSCPAUD>(policy.audio.dscp))
        sendToTask(TASK_AUDIO, CHANGE_AUDIO_DSCP, int{*policy.audio.dscp});
    if (change<eDATA_DSCPSIG>(policy.signalling.dscp))
        require(Activation::MARK_SOCKETS);
    if (const auto& ports = policy.audio.ports) {
        setSetting<eDATA_NVLOWRTPPORT>(ports->lowL4PortValue);
        setSetting<eDATA_NVHIGHRTPPORT>(ports->highL4PortValue);
    }
    if (const auto& ports = policy.signalling.ports) {
        const auto [low, high] = *ports;
        // Each zero limit is replaced on its own: 0 and 5000 become 1500 and 5000. The audio ports
        // above are stored as received.
        setSetting<eDATA_NVLOWSIGPORT>(low ? low : DEFAULT_SIGNALLING_PORTS.lowL4PortValue);
        setSetting<eDATA_NVHIGHSIGPORT>(high ? high : DEFAULT_SIGNALLING_PORTS.highL4PortValue);
    }
}

// Prepares a restart in another VLAN if the phone may move there. The phone does not move to a VLAN that it has already
// tried. It leaves a VLAN only if the server had chosen that VLAN. Returns whether to apply the layer 2 priorities now.
bool ServerQos::applyVlan(uint16_t vlan, Phase phase) {
    CDataMgr& settings = *CDataMgr::getInstance();
    const uint16_t current = setting<eDATA_L2QVLAN>();
    // The priorities belong to the VLAN in the tag, so they apply only if the phone is already
    // there.
    if (phase == Phase::AFTER_REGISTRATION)
        return vlan == current;
    if (vlan == current) {
        // From now on the current VLAN counts as chosen by the server, so a later tag may move the
        // phone out of it.
        setSetting<eDATA_NVMCVLAN>(vlan);
        return true;
    }
    const bool mayLeave = dhcpHasLease() && (current == 0 || current == setting<eDATA_NVMCVLAN>());
    // storeVlanForNextStart() stands last because it has an effect: it runs only when all other
    // conditions allow the move. If it fails, the phone stays where it is.
    if (!mayLeave || settings.isInNvVlanList(vlan) || settings.isInVlanList(vlan) || !storeVlanForNextStart(vlan)) {
        logWarning("New VLANID is on VLANLIST, should be no reset. VLANID %d", vlan);
        setSetting<eDATA_NVMCVLAN>(0);
        // The phone stays in its VLAN, but still takes over the new priorities.
        return true;
    }
    logWarning("New VLANID in layer2param requires RESET");
    // Notes the VLAN that the phone leaves. In a move from VLAN 5 to 10, 5 goes here and 10 into
    // both settings below, so that the same tag then ends at the comparison with the current VLAN
    // above.
    settings.setValue_int(eDATA_NVVLANLIST, current, SET_BY_APP);
    setSetting<eDATA_L2QVLAN>(vlan);
    setSetting<eDATA_NVMCVLAN>(vlan);
    require(Activation::SOFT_RESET);
    return false;
}

void ServerQos::require(Activation activation) {
    // Relies on the order of the enumerators: a later MARK_SOCKETS cannot replace a pending
    // SOFT_RESET, which covers it.
    m_qosState = std::max(m_qosState, activation);
}

void ServerQos::activateQos(Phase phase) {
    if (m_qosState == Activation::NONE)
        return;
    // During a call nothing is marked or restarted. The state stays pending, and the audio task is
    // asked to report the end of the stream.
    if (m_ras.phone.isRtpSessionActive()) {
        sendToTask(TASK_AUDIO, REPORT_END_OF_STREAM);
    } else if (m_qosState == Activation::MARK_SOCKETS) {
        m_ras.link.SetTOS();
        m_ras.port.SetTOS();
        m_qosState = Activation::NONE;
    } else if (phase == Phase::DURING_REGISTRATION) {
        logNotice("activateQos: need to activate QoS -> unregister with gatekeeper");
        m_ras.unregistration.unregisterWithGK();
        m_ras.restartPhone("The call server wants the phone in another VLAN");
    }
}

// Does not restart the phone, even if it must change its VLAN: Unregistration does that when the user logs off.
void ServerQos::onRtpSessionEnded() {
    activateQos(Phase::AFTER_REGISTRATION);
}
