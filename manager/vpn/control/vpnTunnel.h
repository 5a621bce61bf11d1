// The phone's one VPN tunnel: how it is built to a gateway, and how it ends. The TunnelSupervisor and CVPNApp decide
// when.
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
        uint32_t otherGateway = 0;  // the gateway wants the phone to try this one in its place; 0: it does not
    };
    // Builds the tunnel and waits for the result, which can need the user. `settings` gets what the user types. If the
    // tunnel is not up afterwards and no other gateway was named, vpn_last_error() tells why.
    Outcome build(VpnSettings& settings, uint32_t gateway, VpnProgress& progress);

    // Both end all SAs and IKE, and tell the gateway.
    void endSas();    // the phone keeps its address inside the tunnel, for the next build
    void takeDown();  // the phone gives that address back

    // Call it when the phone has started and the tunnel is up. From then on, while the tunnel is down, the phone
    // reaches only what PacketHook::closeForAllBut() permits, even after takeDown().
    void beginService() { m_isInService = true; }
    bool isInService() const { return m_isInService; }

    bool isUp() const { return hook.vpn_ipsec_enabled(); }  // also while the gateway is silent
    uint32_t gateway() const { return m_gateway; }          // to which the tunnel is up, or was up last; 0: none yet
    uint32_t lastTried() const { return m_lastTried; }      // the gateway of the last build

    // True: the tunnel was last up to another gateway, so the phone's password may be right even if this one refuses
    // it. False without a password, and before beginService().
    bool mayRefuseRightPassword(uint32_t gateway) const;

    // A second call for the same tunnel returns nothing.
    Certificates takeGatewayChain();  // the gateway's certificate and those above it, to be checked for revocation
    std::string takeGatewayScript();  // a script of settings that the gateway has sent; most gateways send none

private:
    friend class NeverDestroyed<VpnTunnel>;
    VpnTunnel() = default;

    Outcome setUp(VpnSettings& settings, uint32_t gateway, VpnProgress& progress);
    std::optional<DownloadedTunnel> download(const VpnSettings& settings, uint32_t gateway, VpnProgress& progress);
    std::optional<Phase1Outcome> phase1(VpnSettings& settings, uint32_t gateway, const DownloadedTunnel* downloaded,
                                        VpnProgress& progress);
    std::optional<Phase1Outcome> awaitPhase1(VpnCredentials& credentials);
    std::optional<IkeCfgRecord> askForConfiguration();
    void storeForLater(const Certificates& chain, const std::string& script);
    bool agreeOnSas(const VpnSettings& settings, uint32_t gateway, uint32_t address);

    std::atomic<uint32_t> m_gateway{0}, m_lastTried{0};
    std::atomic<uint32_t> m_address{0};  // that the gateway has lent the phone; 0: none
    std::atomic<bool> m_isInService{false};
    Mutex m_mutex;  // for what follows
    Certificates m_chain;
    std::string m_script;
};
