// Builds the VPN tunnel when the phone starts. The phone fetches its settings only afterwards, through the tunnel.
// Later the TunnelKeeper looks after the tunnel, and uses this class to build it again.
#pragma once

#include <string>
#include <vector>

#include "manager/vpn/control/vpnTunnel.h"

class CVPNApp {
public:
    static CVPNApp& GetInstance();

    // --- Steps of the start, which waits for them ---
    // Builds the tunnel, with the user's help if need be. Returns when the tunnel is up, when the settings want none,
    // or when the phone is to end.
    void VPNNotifyBoot();
    // Asks the OCSP responders behind the tunnel whether a certificate of the gateway has been revoked. If so, ends the
    // tunnel, shows the error, and builds the tunnel again.
    void CheckVpnOcsp();

    // Tries one gateway after the other. True: a tunnel is up. False: vpn_last_error() tells why the last one failed.
    bool tryGateways(const std::vector<uint32_t>& gateways, VpnSettings& settings, VpnProgress& progress);

    // For a broken tunnel: looks the gateways' names up again, since a gateway may have another address now.
    void lookUpGatewaysAgain();

    void askForOptions();  // asks the DHCP servers of VDHCPSRVR, behind the tunnel, until one answers
    bool missesOptions() const { return m_missesOptions; }  // none of them has answered

    bool isLoaded() const { return m_isLoaded; }                          // a tunnel has been built at the start
    const std::vector<uint32_t>& gateways() const { return m_gateways; }  // in the order of the settings
    void EndVPNAppTask();  // ends the tunnel, if one was built at the start

private:
    bool mayStart() const;
    void awaitValidSettings() const;  // shows what is wrong with them until the user has corrected it
    void StartVPNAppTask();
    bool tryAllGateways(bool asksUserAgain);
    bool tryGateway(VpnSettings& settings, uint32_t gateway, int number, VpnProgress& progress);
    bool isChainRevoked() const;

    std::atomic<bool> m_isLoaded{false};
    std::atomic<bool> m_missesOptions{false};
    std::vector<uint32_t> m_gateways;
};
