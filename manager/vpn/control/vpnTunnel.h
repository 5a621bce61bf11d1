// The phone's one tunnel: its keys, its packets, and how it is built to a gateway.
#pragma once

#include "manager/vpn/control/ikeNews.h"
#include "manager/vpn/control/vpnCredentials.h"
#include "manager/vpn/download/ccdPolicy.h"
#include "manager/vpn/packet/packetHook.h"

class VpnTunnel {
public:
    static VpnTunnel& instance();

    SaDatabase sas;
    PacketHook hook{sas};
    IkeNews news;

    // Builds it, and returns when it is up or when the gateway, the user or the phone has given up; the reason is among
    // the last errors. Another gateway may be named in place of this one.
    struct Outcome {
        bool isUp = false;
        uint32_t otherGateway = 0;
    };
    Outcome build(VpnSettings& settings, uint32_t gateway, VpnProgress& progress);

    // Both tell the gateway. The first leaves the phone the address that it has been lent, for the next keys.
    void endKeys();
    void takeDown();

    // From now on nothing may leave past the tunnel, whether it is up or not.
    void beginService() { m_isInService = true; }
    bool isInService() const { return m_isInService; }

    bool isUp() const { return hook.vpn_ipsec_enabled(); }
    uint32_t gateway() const { return m_gateway; }  // the last one that it was up with
    uint32_t asked() const { return m_asked; }      // the last one that it was to be built to
    bool isStranger(uint32_t gateway) const;        // need not know the password that the last one has taken
    Certificates takeGatewayChain();                // once, for those who ask about revocation
    std::string takeGatewayScript();                // of settings, likewise; most gateways have none

private:
    VpnTunnel() = default;

    Outcome setUp(VpnSettings& settings, uint32_t gateway, VpnProgress& progress);
    std::optional<DownloadedTunnel> download(const VpnSettings& settings, uint32_t gateway, VpnProgress& progress);
    std::optional<Phase1Outcome> phase1(VpnSettings& settings, uint32_t gateway, const DownloadedTunnel* downloaded,
                                        VpnProgress& progress);
    std::optional<Phase1Outcome> awaitPhase1(VpnCredentials& credentials);
    std::optional<IkeCfgRecord> askForConfiguration();
    void keepForLater(const Certificates& chain, const std::string& script);
    bool agreeOnKeys(const VpnSettings& settings, uint32_t gateway, uint32_t address);

    std::atomic<uint32_t> m_gateway{0}, m_asked{0};
    std::atomic<uint32_t> m_address{0};  // that it has lent
    std::atomic<bool> m_isInService{false};
    Mutex m_mutex;
    Certificates m_chain;
    std::string m_script;
};
