#include "manager/vpn/settings/vpnSettings.h"

#include <algorithm>
#include <mutex>

#include "core/net/ipv6Address.h"
#include "manager/data/dataMgr.h"
#include "manager/data/hooks/settingHooks.h"
#include "manager/data/protectedNetworks.h"
#include "manager/data/setting.h"
#include "manager/data/store/settingText.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr size_t MAX_CREDENTIAL_LENGTH = 30;

Mutex mutex;
VpnSettings current;

constexpr int NO_PROFILE = 0;

int profileOf(GatewayVendor vendor, VpnAuthentication authentication) {
    const auto* row = std::ranges::find(VPN_VENDORS, vendor, &VpnVendor::vendor);
    if (row == std::end(VPN_VENDORS))
        return NO_PROFILE;
    const int login = static_cast<int>(authentication) - static_cast<int>(VpnAuthentication::sharedSecret);
    const int profile = row->profiles[login];
    if (profile == NO_PROFILE)
        vpnWarning("unknown profile for me");
    return profile;
}

// A text that begins with "$MACADDR" or "$SERIALNO" is replaced with that value; the rest of the text is ignored.
std::string userNameOf(const std::string& text) {
    if (text.starts_with("$MACADDR")) {
        std::string address = CDataMgr::getInstance()->macAddrString();
        std::erase(address, ':');
        std::ranges::transform(address, address.begin(), [](unsigned char digit) { return std::toupper(digit); });
        return address;
    }
    return text.starts_with("$SERIALNO") ? CDataMgr::getInstance()->phoneSerialString() : text;
}

// An empty setting is the default group name, if the gateway needs a group.
std::string groupNameOf(const VpnSettings& settings) {
    const bool isOfCisco = settings.vendor == GatewayVendor::cisco && settings.identityType != IkeIdentityType::derName;
    const bool needsGroup =
        settings.authentication == VpnAuthentication::sharedSecretAndUser || (isOfCisco && settings.usesSignatures());
    const std::string name = setting<eDATA_NVIKEID>();
    return name.empty() && needsGroup ? "VPNPHONE" : name;
}

std::vector<Ipv4Network> networksOf(const std::string& text) {
    const auto networks = readProtectedNetworks(text).value_or(std::vector<Ipv4Network>{});
    return networks.empty() ? std::vector{Ipv4Network{}} : networks;  // the default network has all addresses
}

VpnSettings readSettings() {
    VpnSettings settings;
    settings.isOn = setting<eDATA_NVVPNMODE>() != 0;
    settings.gateways = setting<eDATA_NVSGIP>();
    settings.vendor = static_cast<GatewayVendor>(setting<eDATA_NVVPNSVENDOR>());
    settings.authentication = static_cast<VpnAuthentication>(setting<eDATA_NVVPNAUTHTYPE>());
    settings.userAuthentication = static_cast<VpnUserAuthentication>(setting<eDATA_VOVORAAUTH>());
    settings.profile = setting<eDATA_NVVPNCFGPROF>();
    settings.usesXauth = settings.profile == NO_PROFILE || setting<eDATA_NVXAUTH>() == 1;
    if (settings.profile == NO_PROFILE)
        settings.profile = profileOf(settings.vendor, settings.authentication);
    settings.user = userNameOf(setting<eDATA_NVVPNUSER>());
    settings.secret = setting<eDATA_NVIKEPSK>();
    settings.passwordKind = static_cast<VpnPassword>(setting<eDATA_NVVPNPSWDTYPE>());
    if (settings.passwordKind == VpnPassword::kept)
        settings.password = setting<eDATA_NVVPNPSWD>();
    settings.asksForUserToo = setting<eDATA_NVVPNUSERTYPE>() == 1;
    settings.identityType = static_cast<IkeIdentityType>(setting<eDATA_NVIKEIDTYPE>());
    settings.groupName = groupNameOf(settings);
    settings.mode = setting<eDATA_NVIKEXCHGMODE>() == 2 ? IkeMode::main : IkeMode::aggressive;
    settings.ikeGroup = setting<eDATA_NVIKEDHGRP>();
    settings.ipsecGroup = setting<eDATA_NVPFSDHGRP>();
    settings.phase1Cipher = setting<eDATA_NVIKEP1ENCALG>();
    settings.phase1Hash = setting<eDATA_NVIKEP1AUTHALG>();
    settings.phase2Cipher = setting<eDATA_NVIKEP2ENCALG>();
    settings.phase2Hash = setting<eDATA_NVIKEP2AUTHALG>();
    settings.phase1Life = std::chrono::seconds(setting<eDATA_NVIKEP1LIFESEC>());
    settings.phase2Life = std::chrono::seconds(setting<eDATA_NVIKEP2LIFESEC>());
    settings.encapsulation = setting<eDATA_NVVPNENCAPS>();
    settings.ikeOverTcp = setting<eDATA_NVIKEOVERTCP>();
    settings.requestsAddress = setting<eDATA_NVIKECONFIGMODE>() == 1;
    settings.copiesTos = setting<eDATA_NVVPNCOPYTOS>() == 1;
    settings.networks = networksOf(setting<eDATA_NVIPSECSUBNET>());
    return settings;
}

}  // namespace

std::vector<std::string> VpnSettings::gatewayNames() const {
    std::vector<std::string> names;
    for (std::string name : splitAtCommas(gateways)) {
        std::erase(name, ' ');
        names.push_back(name.substr(0, name.find(':')));  // the port is only for the download of the configuration
    }
    return names;
}

bool VpnSettings::hasNamedGateway() const {
    return std::ranges::any_of(gatewayNames(), [](const std::string& name) { return !parseIPv4(name); });
}

void LoadVPNConfig() {
    const VpnSettings loaded = readSettings();
    const std::lock_guard lock(mutex);
    current = loaded;
}

VpnSettings GetVPNConfig() {
    const std::lock_guard lock(mutex);
    VpnSettings copy = current;
    if (copy.isPasscode())
        copy.password.clear();  // a passcode is valid for one login only
    return copy;
}

void SetVPNUserName(const std::string& user) {
    if (user.size() > MAX_CREDENTIAL_LENGTH)
        return;
    {
        const std::lock_guard lock(mutex);
        current.user = user;
    }
    setSetting<eDATA_NVVPNUSER>(user);
}

void SetVPNPassword(const std::string& password) {
    if (password.size() > MAX_CREDENTIAL_LENGTH)
        return;
    SetVPNPasswordInMemory(password);
    if (GetVPNConfig().passwordKind == VpnPassword::kept)
        setSetting<eDATA_NVVPNPSWD>(password);
}

void SetVPNPasswordInMemory(const std::string& password) {
    const std::lock_guard lock(mutex);
    current.password = password;
}

void SetBasicVPNConfigValue(int ikeGroup, int ipsecGroup) {
    {
        const std::lock_guard lock(mutex);
        if (current.ikeGroup == ikeGroup && current.ipsecGroup == ipsecGroup)
            return;
        vpnInformation("Updating P1DH group from %d to %d, P2DH group from %d to %d", current.ikeGroup, ikeGroup,
                       current.ipsecGroup, ipsecGroup);
        current.ikeGroup = ikeGroup;
        current.ipsecGroup = ipsecGroup;
    }
    setSetting<eDATA_NVIKEDHGRP>(ikeGroup);
    setSetting<eDATA_NVPFSDHGRP>(ipsecGroup);
}

std::optional<VpnError> ValidateVPNConfig(const VpnSettings& settings) {
    using enum VpnAuthentication;
    if (!settings.isOn)
        return std::nullopt;
    if (settings.profile == 0 && settings.vendor != GatewayVendor::none)
        return VpnError::noConfiguration;
    if (settings.gateways.empty() || settings.gateways == "0.0.0.0" || settings.gateways == "255.255.255.255")
        return VpnError::noGatewayAddress;
    if (settings.vendor == GatewayVendor::none)
        return settings.user.empty() ? std::optional(VpnError::wrongUser) : std::nullopt;
    const bool isByUser = settings.isVovora() && settings.userAuthentication == VpnUserAuthentication::local;
    const bool hasSecret =
        !isByUser && (settings.authentication == sharedSecret || settings.authentication == sharedSecretAndUser);
    if (hasSecret && (settings.secret.empty() || settings.groupName.empty()))
        return VpnError::noSecret;
    return std::nullopt;
}

bool VPNXauthUserNeeded(const VpnSettings& settings) {
    using enum VpnAuthentication;
    const bool canDoWithout =
        settings.authentication == sharedSecretAndUser || settings.authentication == signaturesAndUser;
    const bool isSwitchedOff = !settings.usesXauth && canDoWithout && !settings.isVovora();
    return needsUserPassword(settings.vendor, settings.authentication) && !isSwitchedOff;
}

bool needsUserPassword(GatewayVendor vendor, VpnAuthentication authentication) {
    using enum VpnAuthentication;
    return vendor == GatewayVendor::none || vendor == GatewayVendor::vovora ||
           (authentication != sharedSecret && authentication != signatures);
}
