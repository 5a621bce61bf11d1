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

    // True when one of them has a tunnel for the phone. The one that has failed last tells why.
    bool tryGateways(const std::vector<uint32_t>& gateways, VpnSettings& settings, VpnProgress& progress);
    void lookUpGatewaysAgain();  // while the tunnel is broken: one may have come back with another address

    void askForOptions();  // the DHCP servers behind the tunnel, of which one is enough
    bool missesOptions() const { return m_missesOptions; }

    bool isLoaded() const { return m_isLoaded; }
    const std::vector<uint32_t>& gateways() const { return m_gateways; }  // to choose from, once it is loaded
    void EndVPNAppTask();                                                 // before a restart

private:
    bool mayStart() const;
    void awaitValidSettings() const;
    void StartVPNAppTask();
    bool tryAllGateways(bool asksUserAgain);
    bool tryGateway(VpnSettings& settings, uint32_t gateway, int number, VpnProgress& progress);
    bool isChainRevoked() const;

    std::atomic<bool> m_isLoaded{false};
    std::atomic<bool> m_missesOptions{false};
    std::vector<uint32_t> m_gateways;
};
