#include "manager/vpn/control/vpnBindings.h"

#include "application/53xx/phone/phoneDelegates.h"
#include "core/process/reboot.h"
#include "manager/config/attach/tunnelAddress.h"
#include "manager/graphics/panel/sleepMode.h"
#include "manager/qos/metrics/callQuality.h"
#include "manager/vpn/control/tunnelSupervisor.h"
#include "manager/vpn/packet/vpnCallStats.h"

void bindVpnDelegates() {
    VPNNotifyRAS.bind([](RegistrationEvent event) { TunnelSupervisor::instance().onRegistrationEvent(event); });
    VPNNotifyLostGKContact.bind([] { return TunnelSupervisor::instance().startRepair(); });
    VPNNotifyRASFailover.bind([] { return TunnelSupervisor::instance().takeForcedLogin(); });
    VPNNotifyReboot.bind([] { TunnelSupervisor::instance().prepareRestart(); });
    VPNNotifyTimeChanged.bind([] { TunnelSupervisor::instance().storeServerTime(); });
    outsideAddressChanged.bind([] { TunnelSupervisor::instance().startMove(); });
    reportCallQualityToVpn.bind(vpn_set_call_codec);
    startSleepMode.bind([] { TunnelSupervisor::instance().StartSleepModeTask(); });
}
