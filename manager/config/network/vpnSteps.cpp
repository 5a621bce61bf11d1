#include "manager/config/network/vpnSteps.h"

#include "manager/vpn/control/tunnelSupervisor.h"

NetSetupResult loadVpnSettings() {
    LoadVPNConfig();
    return NetSetupResult::done;
}

NetSetupResult buildVpnTunnel() {
    CVPNApp::GetInstance().VPNNotifyBoot();
    return NetSetupResult::done;
}

NetSetupResult checkVpnGateway() {
    CVPNApp::GetInstance().CheckVpnOcsp();
    return NetSetupResult::done;
}

void endVpnTunnel() {
    CVPNApp::GetInstance().EndVPNAppTask();
}

// Checks the gateway's certificate again, since the scripts may have enabled the check only now.
NetSetupResult keepVpnTunnel() {
    CVPNApp::GetInstance().CheckVpnOcsp();
    if (CVPNApp::GetInstance().isLoaded())
        TunnelSupervisor::instance().start();
    return NetSetupResult::done;
}
