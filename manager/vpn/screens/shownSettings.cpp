#include "manager/vpn/screens/shownSettings.h"

#include "core/net/ipv6Address.h"
#include "manager/data/serverList.h"
#include "manager/vpn/control/vpnTunnel.h"
#include "manager/vpn/screens/vpnSettingsPages.h"
#include "manager/vpn/settings/vpnSettings.h"

namespace {

constexpr auto NO_ADDRESS = "0.0.0.0";

std::string firstOf(const CServerList& servers) {
    const auto first = servers.getNth(1);
    return first ? first->ipStr : NO_ADDRESS;
}

// Returns the value from the DHCP lease, for a setting that is not set.
std::string addressInUse(DATA_TAG tag) {
    switch (tag) {
        case eDATA_NVEXTIPADD:
            return settingAsText(eDATA_EXTIPADD);
        case eDATA_NVEXTNETMASK:
            return settingAsText(eDATA_EXTNETMASK);
        case eDATA_NVEXTGIPADD:
            return firstOf(setting<eDATA_EXTGIPADD>());
        default:
            return firstOf(setting<eDATA_EXTDNSSRVR>());
    }
}

// Returns the gateway of the tunnel, or without a tunnel the first one to be tried.
std::string shownGateway() {
    const VpnTunnel& tunnel = VpnTunnel::instance();
    if (tunnel.isUp() && !vpnChangeIsDue)
        return ipv4Text(tunnel.gateway());
    const std::string all = settingAsText(eDATA_NVSGIP);
    return all.substr(0, all.find(','));
}

bool keepsPassword() {
    return setting<eDATA_NVVPNPSWDTYPE>() == static_cast<int>(VpnPassword::kept);
}

}  // namespace

std::string shownVpnSetting(DATA_TAG tag) {
    const std::string stored = settingAsText(tag);
    switch (tag) {
        case eDATA_NVSGIP:
            return shownGateway();
        case eDATA_NVVPNPSWD:
            return keepsPassword() ? stored : GetVPNConfig().password;
        case eDATA_NVEXTIPADD:
        case eDATA_NVEXTNETMASK:
        case eDATA_NVEXTGIPADD:
        case eDATA_NVEXTDNSSRVR:
            return stored == NO_ADDRESS && setting<eDATA_NVVPNMODE>() != 0 ? addressInUse(tag) : stored;
        default:
            return stored;
    }
}

bool storeVpnSetting(DATA_TAG tag, const std::string& value) {
    if (tag == eDATA_NVVPNPSWD && !keepsPassword()) {
        SetVPNPasswordInMemory(value);
        return true;
    }
    if (!setSettingFromText(tag, value))
        return false;
    if (tag == eDATA_NVVPNPSWDTYPE && !keepsPassword())
        setSetting<eDATA_NVVPNPSWD>("");
    return true;
}
