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

constexpr uint16_t VLAN_BITS = 0x0FFF;
constexpr int PRIORITY_SHIFT = 12;
constexpr uint16_t PRIORITY_BITS = 0x7;
constexpr uint16_t TAGGING_BIT = 0x8000;
constexpr uint16_t DSCP_BITS = 0x3F;
constexpr nsd::L4PortRange USUAL_SIGNALLING_PORTS{1500, 6500};

struct ServiceWishes {
    std::optional<uint16_t> priority;
    std::optional<uint16_t> dscp;
    std::optional<nsd::L4PortRange> ports;
};

// Stores the value, if there is one. True: it was another one before.
template <DATA_TAG tag, class Value>
bool change(const std::optional<Value>& wanted) {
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
    if (guaranteed || rsvp.profile == nsd::RsvpProfile::controlledLoad)
        setSetting<eDATA_RSVPPROF>(!guaranteed);
    sendToTask(TASK_QOS, QOS_UPDATE,
               {.rsvp = RsvpUpdate{.enabled = rsvp.rsvpEnable,
                                   .refreshRate = rsvp.refreshRate,
                                   .retryOnFailure = rsvp.retryOnFailure,
                                   .guaranteedService = guaranteed}});
}

}  // namespace

struct ServerQos::Wishes {
    std::optional<uint16_t> tag;
    ServiceWishes signalling;
    ServiceWishes audio;
    ServiceWishes bestEffort;

    void take(const nsd::QoSParameterValue& parameter) {
        ServiceWishes& service = parameter.serviceChoice == ServiceChoice::signalling ? signalling
                                 : parameter.serviceChoice == ServiceChoice::audio    ? audio
                                                                                      : bestEffort;
        if (parameter.layer2Tag) {
            tag = parameter.layer2Tag;
            service.priority = *tag >> PRIORITY_SHIFT & PRIORITY_BITS;
        }
        if (parameter.dscp)
            service.dscp = *parameter.dscp & DSCP_BITS;
        if (parameter.l4PortRange)
            service.ports = parameter.l4PortRange;
    }
};

void ServerQos::parseQosSeq(const std::vector<nsd::QoSParameterValue>& parameters, Occasion occasion) {
    Wishes wishes;
    for (const nsd::QoSParameterValue& parameter : parameters) {
        if (parameter.serviceChoice <= ServiceChoice::bbe)
            wishes.take(parameter);
        if (parameter.rtcpParameters)
            applyRtcp(*parameter.rtcpParameters);
        if (parameter.rsvpParameters)
            applyRsvp(*parameter.rsvpParameters);
    }
    if (wishes.bestEffort.dscp)
        sendToTask(TASK_QOS, QOS_UPDATE, {.bestEffortDscp = wishes.bestEffort.dscp});
    processQos(wishes, occasion);
    activateQos(occasion);
}

// New ports and a new priority of speech need nothing more: the next socket uses them.
void ServerQos::processQos(const Wishes& wishes, Occasion occasion) {
    if (wishes.tag && (!setting<eDATA_L2QSTAT>() || !(*wishes.tag & TAGGING_BIT))) {
        setSetting<eDATA_NVMCVLAN>(0);
    } else if (wishes.tag && takeVlan(*wishes.tag & VLAN_BITS, occasion)) {
        change<eDATA_L2QAUD>(wishes.audio.priority);
        if (change<eDATA_L2QSIG>(wishes.signalling.priority))
            need(Activation::MARK_SOCKETS);
    }
    if (change<eDATA_DSCPAUD>(wishes.audio.dscp))
        sendToTask(TASK_AUDIO, CHANGE_AUDIO_DSCP, int{*wishes.audio.dscp});
    if (change<eDATA_DSCPSIG>(wishes.signalling.dscp))
        need(Activation::MARK_SOCKETS);
    if (const auto& ports = wishes.audio.ports) {
        setSetting<eDATA_NVLOWRTPPORT>(ports->lowL4PortValue);
        setSetting<eDATA_NVHIGHRTPPORT>(ports->highL4PortValue);
    }
    if (const auto& ports = wishes.signalling.ports) {
        const auto [low, high] = *ports;
        setSetting<eDATA_NVLOWSIGPORT>(low ? low : USUAL_SIGNALLING_PORTS.lowL4PortValue);
        setSetting<eDATA_NVHIGHSIGPORT>(high ? high : USUAL_SIGNALLING_PORTS.highL4PortValue);
    }
}

// Prepares a restart in another VLAN, if the phone is to follow the server there. True: it stays in its present VLAN,
// so the priorities count now. It does not follow into a VLAN that it has tried before, nor out of one that the server
// did not choose.
bool ServerQos::takeVlan(uint16_t vlan, Occasion occasion) {
    CDataMgr& settings = *CDataMgr::getInstance();
    const uint16_t present = setting<eDATA_L2QVLAN>();
    if (occasion == Occasion::AFTER_REGISTRATION)
        return vlan == present;
    if (vlan == present) {
        setSetting<eDATA_NVMCVLAN>(vlan);
        return true;
    }
    const bool mayLeave = dhcpHasLease() && (present == 0 || present == setting<eDATA_NVMCVLAN>());
    if (!mayLeave || settings.isInNvVlanList(vlan) || settings.isInVlanList(vlan) || !noteVlanForNextStart(vlan)) {
        logWarning("New VLANID is on VLANLIST, should be no reset. VLANID %d", vlan);
        setSetting<eDATA_NVMCVLAN>(0);
        return true;
    }
    logWarning("New VLANID in layer2param requires RESET");
    settings.setValue_int(eDATA_NVVLANLIST, present, SET_BY_APP);
    setSetting<eDATA_L2QVLAN>(vlan);
    setSetting<eDATA_NVMCVLAN>(vlan);
    need(Activation::SOFT_RESET);
    return false;
}

void ServerQos::need(Activation activation) {
    m_qosState = std::max(m_qosState, activation);
}

void ServerQos::activateQos(Occasion occasion) {
    if (m_qosState == Activation::NONE)
        return;
    if (m_ras.phone.isRtpSessionActive()) {
        sendToTask(TASK_AUDIO, REPORT_END_OF_STREAM);
    } else if (m_qosState == Activation::MARK_SOCKETS) {
        m_ras.link.SetTOS();
        m_ras.port.SetTOS();
        m_qosState = Activation::NONE;
    } else if (occasion == Occasion::DURING_REGISTRATION) {
        logNotice("activateQos: need to activate QoS -> unregister with gatekeeper");
        m_ras.unregistration.unregisterWithGK();
        m_ras.restartPhone("The call server wants the phone in another VLAN");
    }
}

// A restart that had to wait for a call now waits until the user logs off.
void ServerQos::onRtpSessionEnded() {
    activateQos(Occasion::AFTER_REGISTRATION);
}
