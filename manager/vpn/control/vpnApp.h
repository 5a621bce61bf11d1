// Builds the VPN tunnel when the phone starts. The phone fetches its settings only afterwards, through the tunnel.
// Later the TunnelSupervisor looks after the tunnel, and uses this class to build it again.
#pragma once

#include <string>
#include <vector>

#include "manager/vpn/control/vpnTunnel.h"

class CVPNApp {
public:
    static CVPNApp& GetInstance();

    // --- The start waits for these ---
    // Builds the tunnel, with the user's help if need be. Returns when the tunnel is up, or when the phone is to end.
    // Returns at once if the settings want no tunnel, or if this phone can have none.
    void VPNNotifyBoot();
    // Asks OCSP responders, through the tunnel, whether the gateway's certificates have been revoked. If ocsp_verify()
    // does not accept one, ends the tunnel, shows the error, and builds the tunnel again. Asks only once for each
    // tunnel, and only while OCSP_ENABLED is set.
    void CheckVpnOcsp();

    // Tries one gateway after the other. Stops when one builds the tunnel, or fails with an error that another gateway
    // cannot cure. True: a tunnel is up. False: vpn_last_error() tells why the last gateway has failed. No error: that
    // gateway has redirected the phone too often. `settings` gets what the user types meanwhile.
    bool tryGateways(const std::vector<uint32_t>& gateways, VpnSettings& settings, VpnProgress& progress);

    // For a broken tunnel: looks the gateways' names up again, since a gateway may have another address now.
    void lookUpGatewaysAgain();

    // Asks the DHCP servers behind the tunnel until one answers, and applies the options that it sends. Each has five
    // seconds. VDHCPSRVR names the servers; looking their names up takes ten seconds at most.
    void requestOptions();
    bool missesOptions() const { return m_missesOptions; }  // there are such servers, but none has answered

    // True from when the first tunnel is up until EndVPNAppTask(), even if the tunnel breaks.
    bool isLoaded() const { return m_isLoaded; }
    const std::vector<uint32_t>& gateways() const { return m_gateways; }  // in the order of the settings
    void EndVPNAppTask();  // ends the tunnel, if one was built at the start

private:
    bool mayStart() const;
    void awaitValidSettings() const;  // shows what is wrong with them until the user has corrected it
    void StartVPNAppTask();
    bool tryAllGateways(bool asksUserAgain);  // true: the user types the password anew
    bool tryGateway(VpnSettings& settings, uint32_t gateway, int number, VpnProgress& progress);
    bool isChainRevoked() const;

    std::atomic<bool> m_isLoaded{false};
    std::atomic<bool> m_missesOptions{false};
    std::vector<uint32_t> m_gateways;
};
