// The phone's only VPN tunnel: builds it to a gateway, and ends it. The TunnelSupervisor and CVPNApp decide when.
#pragma once

#include "manager/vpn/control/ikeEvents.h"
#include "manager/vpn/control/vpnCredentials.h"
#include "manager/vpn/download/ccdPolicy.h"
#include "manager/vpn/packet/packetHook.h"
#include "platform/lifetime/neverDestroyed.h"

class VpnTunnel {
public:
    static VpnTunnel& instance();

    SaDatabase sas;        // the SAs that encrypt the traffic
    PacketHook hook{sas};  // sends the packets through the tunnel
    IkeEvents ikeEvents;

    struct Outcome {
        bool isUp = false;
        uint32_t redirectedTo = 0;  // the gateway to try instead of this one; 0 without a redirection
    };
    // Builds the tunnel, and blocks until it is up or has failed. This may need the user, whose input is stored in
    // `settings`. If the tunnel is not up afterwards and there is no redirection, vpn_last_error() returns the reason.
    Outcome build(VpnSettings& settings, uint32_t gateway, VpnProgress& progress);

    // Both functions end all SAs and IKE, and notify the gateway.
    void endSas();    // the phone keeps its address inside the tunnel, for the next build
    void takeDown();  // the phone releases that address

    // Call when the phone has started and the tunnel is up. From then on, while the tunnel is down, the phone
    // reaches only what PacketHook::closeForAllBut() permits, even after takeDown().
    void beginService() { m_isInService = true; }
    bool isInService() const { return m_isInService; }

    bool isUp() const { return hook.vpn_ipsec_enabled(); }  // also while the gateway is silent
    uint32_t gateway() const { return m_gateway; }          // of the current or the last tunnel; 0 before the first
    uint32_t lastTried() const { return m_lastTried; }      // the gateway of the last build()

    // Returns true if the last tunnel was to another gateway, so that the phone's password may be right even if this
    // gateway refuses it. Returns false without a password, and before beginService().
    bool mayRefuseRightPassword(uint32_t gateway) const;

    // Further calls for the same tunnel return an empty value.
    Certificates takeGatewayChain();  // the gateway's certificate and its issuers, to be checked for revocation
    std::string takeGatewayScript();  // a script of settings that the gateway has sent; most gateways send none

private:
    friend class NeverDestroyed<VpnTunnel>;
    VpnTunnel() = default;

    Outcome buildTo(VpnSettings& settings, uint32_t gateway, VpnProgress& progress);
    std::optional<DownloadedTunnel> download(const VpnSettings& settings, uint32_t gateway, VpnProgress& progress);
    std::optional<Phase1Outcome> runPhase1(VpnSettings& settings, uint32_t gateway, const DownloadedTunnel* downloaded,
                                           VpnProgress& progress);
    std::optional<Phase1Outcome> awaitPhase1Outcome(VpnCredentials& credentials);
    std::optional<IkeCfgRecord> requestConfiguration();
    void storeForLater(const Certificates& chain, const std::string& script);
    bool agreeOnSas(const VpnSettings& settings, uint32_t gateway, uint32_t address);

    std::atomic<uint32_t> m_gateway{0}, m_lastTried{0};
    std::atomic<uint32_t> m_address{0};  // assigned by the gateway; 0 if none
    std::atomic<bool> m_isInService{false};
    Mutex m_mutex;  // guards the members below
    Certificates m_chain;
    std::string m_script;
};
