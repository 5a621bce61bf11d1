#include "manager/config/link/voiceVlan.h"

#include <cerrno>
#include <cstring>
#include <fstream>

#include "core/eventLog.h"
#include "core/process/reboot.h"
#include "manager/data/CDataMgr.h"
#include "platform/host.h"
#include "platform/network/interface.h"
#include "platform/network/link.h"
#include "platform/phonePath.h"

namespace {

CDataMgr& settings() {
    return *CDataMgr::getInstance();
}

}  // namespace

int voiceVlan() {
    constexpr int NEVER = 2;
    return settings().getValue_ushort(eDATA_L2Q) == NEVER ? 0 : settings().getValue_ushort(eDATA_L2QVLAN);
}

bool enterVlan(int vlan) {
    const std::string plain = host().interface();
    if (networkInterfaceIsVlan())
        closeVlanInterface(networkInterfaceName());
    std::string name = vlan == 0 ? plain : openVlanInterface(plain, vlan);
    if (name.empty()) {
        logEventf(3, vlan, "There is no way into the VLAN: %s", std::strerror(errno));
        name = plain;
    }
    setNetworkInterfaceName(name);
    settings().setValue_ushort(eDATA_L2QSTAT, name != plain, SET_BY_APP);
    return name != plain;
}

void obeySwitch(const LldpNeighbour& neighbour) {
    if (neighbour.isEndpoint)
        return;
    lldpVlanFlags.voiceVlan = neighbour.voice.has_value();
    lldpVlanFlags.phy2Vlan = neighbour.portVlan.has_value();
    if (neighbour.voice) {
        logEventf(6, neighbour.voice->vlan, "Voice VLAN of the switch %s", neighbour.systemName.c_str());
        // A switch names a policy for signalling only when it differs from that for speech.
        const NetworkPolicy& signalling = neighbour.voiceSignalling.value_or(*neighbour.voice);
        settings().setValue_ushort(eDATA_L2QVLAN, neighbour.voice->vlan, SET_BY_APP);
        settings().setValue_ushort(eDATA_L2QAUD, neighbour.voice->priority, SET_BY_APP);
        settings().setValue_ushort(eDATA_DSCPAUD, neighbour.voice->dscp, SET_BY_APP);
        settings().setValue_ushort(eDATA_L2QSIG, signalling.priority, SET_BY_APP);
        settings().setValue_ushort(eDATA_DSCPSIG, signalling.dscp, SET_BY_APP);
    }
    if (neighbour.portVlan)
        settings().setValue_ushort(eDATA_PHY2VLAN, *neighbour.portVlan, SET_BY_APP);
}

void forgetSwitch() {
    lldpVlanFlags.voiceVlan = false;
    lldpVlanFlags.phy2Vlan = false;
}

void restartInVlan(int vlan) {
    // The settings take it from there at their next start, and only once.
    std::ofstream(phonePath("/VelorDir/l2qvlan")) << vlan << '\n';
    rebootInTask("The switch wants the phone in another VLAN");
}
