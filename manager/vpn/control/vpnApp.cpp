#include "manager/vpn/control/vpnApp.h"

#include "core/net/ipv6Address.h"
#include "core/process/isFipsMode.h"
#include "core/text/widenedText.h"
#include "manager/certmgmt/certificateReport.h"
#include "manager/certmgmt/revocation.h"
#include "manager/config/attach/leaseSettings.h"
#include "manager/config/attach/phoneAttachment.h"
#include "manager/config/attach/tunnelAddress.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/digcert/openSsl.h"
#include "manager/provisioning/script/runScript.h"
#include "manager/resources/texts/textIds.h"
#include "manager/vpn/control/gatewayList.h"
#include "manager/vpn/control/screens/vpnPages.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/console/console.h"
#include "platform/host/host.h"
#include "platform/vpn/vpnDaemon.h"

CVPNApp& CVPNApp::GetInstance() {
    static CVPNApp app;
    return app;
}

void CVPNApp::VPNNotifyBoot() {
    if (!mayStart()) {
        if (host().ownsNetwork() && removeStaleTunnelMarker())
            removeVpnHook();
        return;
    }
    // Before anything else is sent, since traffic for the tunnel must not leave in clear text.
    VpnTunnel::instance().hook.start();
    StartVPNAppTask();
}

bool CVPNApp::mayStart() const {
    constexpr const char* WITHOUT_VPN = "5310";
    if (!GetVPNConfig().isOn || setting<eDATA_MODEL4>().starts_with(WITHOUT_VPN))
        return false;
    if (isFipsMode()) {
        printLine("FIPS mode enabled: disabling VPN");
        return false;
    }
    if (!host().ownsNetwork()) {
        printLine("Not on this machine: a VPN tunnel. The phone starts without it.");
        return false;
    }
    return true;
}

void CVPNApp::StartVPNAppTask() {
    awaitValidSettings();
    const VpnSettings settings = GetVPNConfig();
    vpnInformation("VPN Servers %s, Auth method : %d, Encapsulation option : %d", settings.gateways.c_str(),
                   static_cast<int>(settings.authentication), settings.encapsulation);
    for (bool asksUser = false; !tryAllGateways(asksUser); asksUser = vpn_last_error() == VpnError::wrongUser)
        if (!vpnGetLastError())
            return;
    m_isLoaded = true;
    if (const std::string script = VpnTunnel::instance().takeGatewayScript(); !script.empty()) {
        vpnInformation("Executing CCD script");
        IPTrunScript(script);
    }
    requestDhcpOptions();
    if (m_lacksDhcpOptions)
        useTunnelDhcpOptions({.siteOption = savedLease().siteOption});
}

void CVPNApp::requestDhcpOptions() {
    constexpr auto LOOKUP_TIMEOUT = 10s;
    CServerList& servers = setting<eDATA_VDHCPSRVR>();
    servers.resolveDNS(LOOKUP_TIMEOUT);
    m_lacksDhcpOptions = false;
    for (int position = 1; position <= servers.count(); position++) {
        const auto server = servers.getNth(position);
        if (!server || (server->ip == 0 && server->name.empty()))
            continue;
        m_lacksDhcpOptions = server->ip == 0 || dhcpInformSend(server->ipStr) != 0;
        if (!m_lacksDhcpOptions)
            return;
    }
}

// The user can correct them in the craft menu, which then restarts the phone.
void CVPNApp::awaitValidSettings() const {
    while (const auto error = ValidateVPNConfig(GetVPNConfig())) {
        if (vpn_last_error() != error)
            vpnSetLastError(*error, "VPNAPP");
        if (!vpnGetLastError())
            return;
    }
}

bool CVPNApp::tryAllGateways(bool asksUserAgain) {
    VpnProgress progress;
    vpn_clear_last_errors();
    VpnSettings settings = GetVPNConfig();
    if (asksUserAgain)
        settings.password.clear();
    if (!VpnCredentials(settings, progress).ensure())
        return false;
    if (!VpnTunnel::instance().isInService())  // in service, name servers are only reachable through the tunnel
        m_gateways = ResolveVPNGateways(settings.gatewayNames());
    return tryGateways(m_gateways, settings, progress);
}

bool CVPNApp::tryGateways(const std::vector<uint32_t>& gateways, VpnSettings& settings, VpnProgress& progress) {
    int number = 0;
    for (const uint32_t gateway : gateways) {
        if (tryGateway(settings, gateway, ++number, progress))
            return true;
        if (vpn_has_config_error() || taskStopRequested())
            break;
    }
    return false;
}

bool CVPNApp::tryGateway(VpnSettings& settings, uint32_t gateway, int number, VpnProgress& progress) {
    constexpr int MAX_REDIRECTIONS = 10;
    for (int tries = 0; gateway != 0 && tries < MAX_REDIRECTIONS; tries++) {
        waitForCraftEntry();
        const std::string label = std::to_string(number) + " :" + ipv4Text(gateway);
        progress.vpn_progress_show_text(ScreenText(TEXT_GATEWAY).inCurrentLanguage() + widened(label));
        vpnInformation("Gateway %s", label.c_str());
        const VpnTunnel::Outcome outcome = VpnTunnel::instance().build(settings, gateway, progress);
        if (outcome.isUp)
            return true;
        gateway = outcome.redirectedTo;
    }
    return false;
}

// While the tunnel is broken, the phone can reach only one address outside it, so the name servers are asked one at a
// time. If a server returns fewer gateways than before, an answer is missing, and the next server is asked.
void CVPNApp::lookUpGatewaysAgain() {
    const VpnSettings settings = GetVPNConfig();
    if (!settings.hasNamedGateway())
        return;
    NameServers servers = outsideNameServers();
    for (const std::string& server : std::exchange(servers.addresses, {})) {
        VpnTunnel::instance().hook.closeForAllBut(parseIPv4(server).value_or(0));
        servers.addresses = {server};
        if (auto found = ResolveVPNGateways(settings.gatewayNames(), servers); found.size() >= m_gateways.size()) {
            m_gateways = std::move(found);
            return;
        }
    }
}

// --- The gateway's certificates ---

void CVPNApp::CheckVpnOcsp() {
    while (m_isLoaded && isChainRevoked()) {
        EndVPNAppTask();
        vpn_clear_last_errors();
        vpnSetLastError(VpnError::certificateRevoked, "CMT");
        if (!vpnGetLastError())
            return;
        StartVPNAppTask();
    }
}

// Called once the tunnel is up, since the OCSP responders may only be reachable through it.
bool CVPNApp::isChainRevoked() const {
    // The chain is kept for a later call, since settings that are still to be fetched may enable OCSP.
    if (setting<eDATA_OCSP_ENABLED>() == 0)
        return false;
    const Certificates chain = VpnTunnel::instance().takeGatewayChain();
    for (size_t index = 0; index + 1 < chain.size(); index++)
        if (ocsp_verify(chain[index].get(), chain[index + 1].get()) != OCSP_ACCEPTED) {
            reportRevoked(chain[index].get());
            return true;
        }
    return false;
}

void CVPNApp::EndVPNAppTask() {
    if (m_isLoaded.exchange(false))
        VpnTunnel::instance().takeDown();
}
