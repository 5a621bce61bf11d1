#include "manager/config/link/voiceVlan.h"

#include <cerrno>
#include <cstring>

#include "core/log/eventLog.h"
#include "core/process/reboot.h"
#include "manager/data/setting.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/network/interface.h"
#include "platform/network/link.h"

int configuredVlan() {
    return setting<eDATA_L2Q>() == TAGGING_OFF ? 0 : setting<eDATA_L2QVLAN>();
}

bool enterVlan(int vlan) {
    const std::string plain = host().interface();
    if (networkInterfaceIsVlan())
        closeVlanInterface(networkInterfaceName());
    std::string name = vlan == 0 ? plain : openVlanInterface(plain, vlan);
    if (name.empty()) {
        logFailure("There is no way into VLAN %d: %s", vlan, std::strerror(errno));
        name = plain;
    }
    setNetworkInterfaceName(name);
    setSetting<eDATA_L2QSTAT>(name != plain);
    return name != plain;
}

void applySwitchPolicy(const LldpNeighbour& neighbour) {
    // These flags are set first: a task that finds a new VLAN in the settings must know that it is from the switch.
    lldpVlanFlags.voiceVlan = neighbour.voice.has_value();
    lldpVlanFlags.phy2Vlan = neighbour.pvid.has_value();
    if (neighbour.voice) {
        // A switch announces a policy for signalling only if it differs from that for audio.
        const NetworkPolicy& signalling = neighbour.voiceSignalling.value_or(*neighbour.voice);
        setSetting<eDATA_L2QVLAN>(neighbour.voice->vlan);
        setSetting<eDATA_L2QAUD>(neighbour.voice->priority);
        setSetting<eDATA_DSCPAUD>(neighbour.voice->dscp);
        setSetting<eDATA_L2QSIG>(signalling.priority);
        setSetting<eDATA_DSCPSIG>(signalling.dscp);
    }
    if (neighbour.pvid)
        setSetting<eDATA_PHY2VLAN>(*neighbour.pvid);
}

void releaseSwitchPolicy() {
    lldpVlanFlags.voiceVlan = false;
    lldpVlanFlags.phy2Vlan = false;
}

// The next start copies this file into the settings, and deletes it.
bool storeVlanForNextStart(int vlan) {
    return atomicWrite(phonePath("/VelorDir/l2qvlan"), std::to_string(vlan));
}

void restartInVlan(int vlan) {
    if (storeVlanForNextStart(vlan))
        rebootBetweenCalls("The network wants the phone in another VLAN");
    else  // without the file the phone would start in the current VLAN again, and restart indefinitely
        logFailure("VLAN %d cannot be noted for the next start", vlan);
}
