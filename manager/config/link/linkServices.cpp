#include "manager/config/link/linkServices.h"

#include <utility>

#include "bsp/dspg/src/rltkAdaptor.h"
#include "core/log/eventLog.h"
#include "core/threads/backgroundTask.h"
#include "manager/config/link/dot1x/dot1x.h"
#include "manager/config/link/dot1x/passThrough.h"
#include "manager/config/link/lldp/lldpAgent.h"
#include "manager/data/setting.h"
#include "platform/host/host.h"
#include "platform/network/interface.h"
#include "platform/network/link.h"

namespace {

constexpr int LLDP_PRIORITY = 200;
BackgroundTask lldpTask{"tLldp", LLDP_PRIORITY};

// Setting a mode interrupts the link, so this is only done if the mode differs from the previous one. At startup the
// ports use autonegotiation.
void setPortMode(SwitchPort port, SettingOf<USHORT_DATA> modeSetting) {
    static int modes[] = {LINK_AUTOMATIC, LINK_AUTOMATIC};  // by port
    const int mode = modeSetting.get();
    if (std::exchange(modes[port], mode) != mode && CRltkAdaptor::instance()->switchSetLinkMode(port, mode) != 0)
        logWarning("Port %d of the switch does not take mode %d", port, mode);
}

void setUpVlans() {
    VlanSeparation separation{.on = setting<eDATA_VLANSEP>() == 1 && networkInterfaceIsVlan()};
    if (separation.on) {
        separation.phonesVlan = setting<eDATA_L2QVLAN>();
        separation.computersVlan = setting<eDATA_PHY2VLAN>();
        separation.computersPriority = setting<eDATA_PHY2PRIO>();
    }
    if (CRltkAdaptor::instance()->switchSeparateVlans(separation) != 0)
        logWarning("The switch does not keep the computer out of VLAN %d", separation.phonesVlan);
}

void setUpPassThrough() {
    ApplyCurrentDot1xMode(getDot1xMode());
    ApplyCurrentDot1xStatMode(setting<eDATA_DOT1XSTAT>());
}

}  // namespace

void setUpSwitch() {
    if (!host().ownsNetwork())
        return;
    setPortMode(NETWORK_PORT, eDATA_PHY1STAT);
    setPortMode(PC_PORT, eDATA_PHY2STAT);
    setUpVlans();
    setUpPassThrough();
    startInterface(host().interface());
}

void startLinkServices() {
    if (!host().ownsNetwork())
        return;
    lldpTask.start(tLldp);
    if (setting<eDATA_DOT1XSTAT>() != 0)
        IPTdot1xSuppStart();
}

void updateLinkServices() {
    if (!host().ownsNetwork())
        return;
    setUpSwitch();
    const Dot1xMethod previous = dot1xMethod();
    const bool isEnabled = setting<eDATA_DOT1XSTAT>() != 0;
    if (isEnabled)
        IPTdot1xEapsInit(setting<eDATA_DOT1XEAPS>());
    if (!isEnabled || dot1xMethod() != previous)
        dot1xSuppStop();
    if (isEnabled)
        IPTdot1xSuppStart();
}

void stopLinkServices() {
    dot1xSuppStop();
    lldpTask.stop();
}
