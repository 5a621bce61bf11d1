#include "manager/vpn/control/vpnTunnel.h"

#include <algorithm>
#include <mutex>

#include "manager/config/attach/tunnelAddress.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/data/hooks/settingHooks.h"
#include "manager/data/setting.h"
#include "manager/maint/filter/filterManager.h"
#include "manager/resources/texts/textIds.h"
#include "manager/vpn/control/screens/vpnPrompts.h"
#include "manager/vpn/download/clientConfiguration.h"
#include "manager/vpn/ike/ike.h"
#include "manager/vpn/log/vpnLog.h"
#include "manager/vpn/settings/tunnelConfiguration.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/network/interface.h"

namespace {

constexpr auto TIMEOUT = 120s;  // for each phase of IKE
constexpr auto HOOK_TIMEOUT = 10s;

struct Refusal {
    Phase1Result result;
    VpnError error;
};
constexpr Refusal REFUSALS[] = {
    {Phase1Result::passwordRefused, VpnError::wrongUser},
    {Phase1Result::secretRefused, VpnError::wrongSecret},
    {Phase1Result::unknownIssuer, VpnError::unknownGatewayCertificate},
    {Phase1Result::proposalRefused, VpnError::phase1Failed},
    {Phase1Result::refusedByGateway, VpnError::phase1Failed},
    {Phase1Result::certificateExpired, VpnError::certificateExpired},
    {Phase1Result::wrongCertificateName, VpnError::wrongCertificateName},
};

VpnError errorOf(Phase1Result result) {
    const auto* row = std::ranges::find(REFUSALS, result, &Refusal::result);
    return row == std::end(REFUSALS) ? VpnError::noPhase1Response : row->error;
}

IkePorts portsFor(const VpnSettings& settings) {
    switch (settings.encapsulation) {
        case 1:
            return IkePorts::only500;
        case 2:
            return settings.isVovora() ? IkePorts::from2070 : IkePorts::from2070Without4500;
        case 4:
            return IkePorts::from500;
        default:
            return IkePorts::from2070;
    }
}

// With a tunnel all packets arrive from the gateway's address, so the packet filter has to let more of them through.
constexpr int MAX_PACKETS_PER_SECOND = 3000;
std::array<GatewayPorts, 3> filterRulesFor(uint32_t gateway) {
    return {{{gateway, 4500, 4500}, {gateway, 500, 2070}, {gateway, 500, 500}}};
}

VpnTunnel::Outcome failed(VpnError error) {
    vpnSetLastError(error, "IKECFG");
    return {};
}

}  // namespace

VpnTunnel& VpnTunnel::instance() {
    static NeverDestroyed<VpnTunnel> tunnel;
    return *tunnel;
}

VpnTunnel::Outcome VpnTunnel::build(VpnSettings& settings, uint32_t gateway, VpnProgress& progress) {
    vpn_clear_last_errors();
    m_lastTried = gateway;
    ikeEvents.queueEvents();
    if (m_isInService)
        hook.closeForAllBut(gateway);  // the hook may still be open for another gateway
    if (!ike_start(portsFor(settings), outsideAddress().address, sas, ikeEvents))
        return failed(VpnError::ikeNotStarted);
    for (const GatewayPorts& ports : filterRulesFor(gateway))
        FilterManager_AddRTPAddressPortFilter(ports, MAX_PACKETS_PER_SECOND);
    const Outcome outcome = buildTo(settings, gateway, progress);
    if (outcome.isUp)
        return outcome;
    endSas();
    for (const GatewayPorts& ports : filterRulesFor(gateway))
        FilterManager_RemoveRTPAddressPortFilter(ports);
    return outcome;
}

bool VpnTunnel::mayRefuseRightPassword(uint32_t gateway) const {
    return m_isInService && gateway != m_gateway && !GetVPNConfig().password.empty();
}

VpnTunnel::Outcome VpnTunnel::buildTo(VpnSettings& settings, uint32_t gateway, VpnProgress& progress) {
    std::optional<DownloadedTunnel> downloaded;
    if (settings.vendor == GatewayVendor::none) {
        if (!(downloaded = download(settings, gateway, progress)))
            return {};
        settings.networks = downloaded->networks;
    }
    const auto outcome = runPhase1(settings, gateway, downloaded ? &*downloaded : nullptr, progress);
    if (!outcome)
        return {};
    if (outcome->redirectedTo != 0)
        return {.redirectedTo = outcome->redirectedTo};
    waitForCraftEntry();
    IkeCfgRecord assigned;
    if (downloaded) {
        assigned.address = downloaded->address;
        assigned.dnsServers = downloaded->nameServers;
    } else if (settings.requestsAddress) {
        const auto record = requestConfiguration();
        if (!record)
            return failed(VpnError::noConfiguration);
        assigned = *record;
    }
    const OutsideAddress outside = outsideAddress();
    const uint32_t address = assigned.address == 0 ? outside.address : assigned.address;
    progress.vpn_progress_show_text(TEXT_BUILDING_VPN_TUNNEL);
    if (!agreeOnSas(settings, gateway, address))
        return failed(VpnError::noPhase2Response);
    if (!hook.waitUntilHooked(HOOK_TIMEOUT))
        return failed(VpnError::noConfiguration);
    if (!useTunnelAddress({assigned.address, gateway, assigned.dnsServers, assigned.domain}))
        return failed(VpnError::noConfiguration);
    hook.EnableIPsecPktProcessing({.realAddress = outside.address,
                                   .virtualAddress = address,
                                   .gateway = gateway,
                                   .tos = settings.copiesTos ? TosPolicy::copied : TosPolicy::cleared});
    setSetting<eDATA_VPNACTIVE>(1);
    FilterManager_CacheIP();
    m_gateway = gateway;
    m_address = assigned.address;
    storeForLater(outcome->gatewayChain, downloaded ? downloaded->script : scriptIn(assigned.banner));
    return {.isUp = true};
}

void VpnTunnel::storeForLater(const Certificates& chain, const std::string& script) {
    const std::lock_guard lock(m_mutex);
    m_chain = chain;
    m_script = script;
}

std::string VpnTunnel::takeGatewayScript() {
    const std::lock_guard lock(m_mutex);
    return std::exchange(m_script, {});
}

// Only gateways without a vendor in the settings support this: they send the complete configuration of the tunnel.
std::optional<DownloadedTunnel> VpnTunnel::download(const VpnSettings& settings, uint32_t gateway,
                                                    VpnProgress& progress) {
    CcdLogin login{.user = settings.user, .password = settings.password};
    uint8_t mac[6];
    get_interface_mac(mac);
    std::ranges::copy(mac, login.phoneMac.begin());
    const bool hasOneName = settings.gateways.find(',') == settings.gateways.npos;
    const ConfigurationSource source{gateway, outsideAddress().address, hasOneName ? settings.gateways : ""};
    const auto result = downloadTunnel(source, login, [&] {
        const VpnProgress::Pause pause(progress);
        return VPNAskPassword(settings, LOGIN_INTERVAL);
    });
    if (const auto* error = std::get_if<VpnError>(&result)) {
        vpnSetLastError(*error, "CCD");
        return std::nullopt;
    }
    auto tunnel = std::get<DownloadedTunnel>(result);
    tunnel.ike.phoneMac = login.phoneMac;
    return tunnel;
}

// If it returns std::nullopt, vpn_last_error() returns the reason.
std::optional<Phase1Outcome> VpnTunnel::runPhase1(VpnSettings& settings, uint32_t gateway,
                                                  const DownloadedTunnel* downloaded, VpnProgress& progress) {
    enum { ONLY_UDP, TCP_IF_UDP_FAILS, ONLY_TCP };
    VpnCredentials credentials(settings, progress, !mayRefuseRightPassword(gateway));
    bool overTcp = settings.ikeOverTcp == ONLY_TCP;
    for (;;) {
        waitForCraftEntry();
        const auto tunnel = downloaded ? downloaded->ike : BuildIkeCfgFromVPNConfig(settings, gateway);
        if (!tunnel)
            return std::nullopt;
        progress.vpn_progress_show_text(TEXT_EXCHANGING_KEYS);
        isakmp_start_xauth(*tunnel, {.overTcp = overTcp});
        const auto outcome = awaitPhase1Outcome(credentials);
        if (!outcome)
            return std::nullopt;
        if (outcome->result == Phase1Result::done || outcome->redirectedTo != 0)
            return outcome;
        const bool hasOtherGroup = outcome->result == Phase1Result::proposalRefused &&
                                   vpn_dh_group_valid(static_cast<uint8_t>(outcome->wantedGroup)) &&
                                   outcome->wantedGroup != settings.ikeGroup;
        if (hasOtherGroup) {
            settings.ikeGroup = outcome->wantedGroup;
            SetBasicVPNConfigValue(settings.ikeGroup, settings.ipsecGroup);
        } else if (outcome->result == Phase1Result::failed && settings.ikeOverTcp == TCP_IF_UDP_FAILS && !overTcp) {
            overTcp = true;
        } else {
            vpnSetLastError(errorOf(outcome->result), "IKECFG");
            return std::nullopt;
        }
    }
}

std::optional<Phase1Outcome> VpnTunnel::awaitPhase1Outcome(VpnCredentials& credentials) {
    while (const auto event = ikeEvents.next<Phase1Outcome, XauthRequest>(TIMEOUT)) {
        if (const auto* outcome = std::get_if<Phase1Outcome>(&*event))
            return *outcome;
        XauthRequest request = std::get<XauthRequest>(*event);
        const bool isAnswered = credentials.answer(request);
        isakmp_answer_xauth(request);
        if (!isAnswered) {
            vpnSetLastError(VpnError::wrongUser, "IKECFG");
            return std::nullopt;
        }
    }
    vpnSetLastError(VpnError::noPhase1Response, "IKECFG");
    return std::nullopt;
}

// Some gateways have already sent the configuration. Otherwise the phone asks for its previous address, since another
// one would end a call.
std::optional<IkeCfgRecord> VpnTunnel::requestConfiguration() {
    constexpr auto MAX_TIME = 90s;
    if (const auto sent = get_dhcp_cfg(); sent && sent->address != 0)
        return sent;
    start_dhcp_config_download(m_address);
    const auto event = ikeEvents.next<IkeEvents::Configuration>(MAX_TIME);
    const auto record = event ? std::get<IkeEvents::Configuration>(*event).record : std::nullopt;
    return record && record->address != 0 ? record : std::nullopt;
}

// At the deadline, SAs for one network are enough, except with Vovora's gateways.
bool VpnTunnel::agreeOnSas(const VpnSettings& settings, uint32_t gateway, uint32_t address) {
    std::vector<TunnelNetwork> networks;
    for (const Ipv4Network& network : settings.networks)
        networks.push_back({gateway, outsideAddress().address, {{address, UINT32_MAX}, network}});
    sas.clear();
    sas.setNetworks(networks);
    const Deadline deadline = TIMEOUT;
    if (settings.isVovora()) {  // its gateways initiate quick mode
        while (!sas.isComplete() && !deadline.passed() && taskDelay(100ms) == 0) {
        }
        return sas.isComplete();
    }
    int agreed = 0;
    for (const TunnelNetwork& network : networks) {
        isakmp_acquire(network.selector);
        const auto event = ikeEvents.next<IkeEvents::Phase2Outcome>(deadline);
        if (!event)
            break;
        if (!std::get<IkeEvents::Phase2Outcome>(*event).installed)
            return false;
        agreed++;
    }
    return agreed > 0;
}

void VpnTunnel::endSas() {
    ikeEvents.queueEvents();
    if (m_isInService || isUp())
        hook.closeForAllBut(m_gateway);
    sas.endAll();
    isakmp_delete_sas(NotifyGateway::yes);
    ike_stop();  // sends the deletes first
    sas.clear();
}

void VpnTunnel::takeDown() {
    endSas();
    setSetting<eDATA_VPNACTIVE>(0);
    removeTunnelAddress();
    if (!m_isInService)
        hook.DisableIPsecPktProcessing();  // last, because connections from that address may still send something
    FilterManager_CacheIP();
}

Certificates VpnTunnel::takeGatewayChain() {
    const std::lock_guard lock(m_mutex);
    return std::exchange(m_chain, {});
}
