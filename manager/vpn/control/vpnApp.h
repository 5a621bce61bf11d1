// Builds the VPN tunnel during startup, before the phone fetches its settings through it. Later the TunnelSupervisor
// monitors the tunnel, and uses this class to build it again.
#pragma once

#include <string>
#include <vector>

#include "manager/vpn/control/vpnTunnel.h"

class CVPNApp {
public:
    static CVPNApp& GetInstance();

    // --- Startup blocks on these ---
    // Builds the tunnel, with the user's help if necessary. Returns when the tunnel is up or the calling task has been
    // told to stop, and immediately if the settings have no VPN or this phone does not support one.
    void VPNNotifyBoot();
    // Checks by OCSP, through the tunnel, whether the gateway's certificates have been revoked. If ocsp_verify() does
    // not accept one, ends the tunnel, shows the error, and builds the tunnel again. Checks only once for each tunnel,
    // and only while OCSP_ENABLED is set.
    void CheckVpnOcsp();

    // Tries the gateways in order, until one builds the tunnel or fails with an error that another gateway would have,
    // too. Returns whether a tunnel is up. If not, vpn_last_error() returns why the last gateway has failed, or
    // std::nullopt if it has redirected the phone too often. `settings` gets what the user types.
    bool tryGateways(const std::vector<uint32_t>& gateways, VpnSettings& settings, VpnProgress& progress);

    // For a broken tunnel: resolves the gateways' names again, since a gateway may have a new address.
    void lookUpGatewaysAgain();

    // Asks the DHCP servers behind the tunnel (the setting VDHCPSRVR) one after the other, and applies the options of
    // the first one that answers. Blocks for at most ten seconds to resolve the servers' names, and five seconds for
    // each server.
    void requestDhcpOptions();
    bool lacksDhcpOptions() const { return m_lacksDhcpOptions; }  // VDHCPSRVR names servers, but none has answered

    // Returns true from the first successful tunnel until EndVPNAppTask(), even if the tunnel breaks.
    bool isLoaded() const { return m_isLoaded; }
    const std::vector<uint32_t>& gateways() const { return m_gateways; }  // in the order of the settings
    void EndVPNAppTask();  // ends the tunnel, if one was built during startup

private:
    bool mayStart() const;
    void awaitValidSettings() const;  // shows the error until the user has corrected it
    void StartVPNAppTask();
    bool tryAllGateways(bool asksUserAgain);  // `asksUserAgain` prompts for a new password
    bool tryGateway(VpnSettings& settings, uint32_t gateway, int number, VpnProgress& progress);
    bool isChainRevoked() const;

    std::atomic<bool> m_isLoaded{false};
    std::atomic<bool> m_lacksDhcpOptions{false};
    std::vector<uint32_t> m_gateways;
};
