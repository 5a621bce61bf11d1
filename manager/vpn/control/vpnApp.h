// The VPN from the phone's start on: it comes up before the phone fetches its settings, and everything else then goes
// through it.
#pragma once

#include <string>
#include <vector>

#include "manager/vpn/control/vpnTunnel.h"

class CVPNApp {
public:
    static CVPNApp& GetInstance();

    // --- For the start, which waits for it ---
    void VPNNotifyBoot();  // returns when the tunnel is up, or there is to be none
    void CheckVpnOcsp();   // asks whether a certificate of the gateway has been revoked; if so, another try is made

    bool isLoaded() const { return m_isLoaded; }
    size_t gatewayCount() const { return m_gatewayCount; }  // to choose from
    void EndVPNAppTask();                                   // before a restart

private:
    bool mayStart() const;
    void awaitValidSettings() const;
    void StartVPNAppTask();
    bool tryGateways(bool asksUserAgain);
    bool tryGateway(VpnSettings& settings, uint32_t gateway, int number, VpnProgress& progress);
    bool isChainRevoked() const;

    std::atomic<bool> m_isLoaded{false};
    std::vector<uint32_t> m_gateways;
    std::atomic<size_t> m_gatewayCount{0};
};
