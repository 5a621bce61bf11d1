#include "manager/maint/snmp/leaves.h"

#include <algorithm>
#include <cstdlib>

#include "application/options/network/networkQuality.h"
#include "application/uimgr/services/language/multiLingual.h"
#include "core/log/blackBox.h"
#include "core/net/ipv6Address.h"
#include "core/net/url.h"
#include "core/product/modelType.h"
#include "manager/audio/tuning/tuningFiles.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/config/dhcp/dhcpLease.h"
#include "manager/config/dhcp/dhcpV6Lease.h"
#include "manager/data/serverList.h"
#include "manager/data/serviceState.h"
#include "manager/data/setting.h"
#include "manager/data/settingTable.h"
#include "manager/maint/ssh/sshdManager.h"
#include "manager/module/modMgr.h"
#include "manager/provisioning/dhcpOptionSettings.h"
#include "manager/qos/qosConfig.h"
#include "manager/ras/rasComm.h"
#include "manager/vpn/control/vpnTunnel.h"
#include "manager/vpn/ike/ike.h"
#include "platform/octets/octetWriter.h"

namespace {

// --- Values that are not just a setting ---

template <class List>
std::string joined(const List& parts) {
    std::string text;
    for (const std::string& part : parts)
        text += (text.empty() ? "" : ",") + part;
    return text;
}

// Returns the URL of the backup server. Also clears the setting if it is not a valid URL.
std::string backupUrl() {
    const std::string url = setting<eDATA_BRURI>();
    if (isWebUrl(url))
        return urlWithoutCredentials(url);
    if (!url.empty())
        setSetting<eDATA_BRURI>("");
    return "";
}

int vlanInUse() {
    return setting<eDATA_L2QSTAT>() != 0 ? setting<eDATA_L2QVLAN>() : 0;
}

struct PortMode {
    int speed;
    int duplex;  // 1 half, 2 full
};
PortMode portMode(int state) {
    constexpr PortMode MODES[] = {{}, {}, {10, 1}, {10, 2}, {100, 1}, {100, 2}, {1000, 2}};
    return state >= 0 && state < std::ssize(MODES) ? MODES[state] : PortMode{};
}

std::string triedVlans(const SettingArray& vlans) {
    std::vector<std::string> tried;
    for (const int32_t vlan : vlans)
        if (vlan != 0)
            tried.push_back(std::to_string(vlan));
    return joined(tried);
}

std::string languageFiles() {
    std::vector<std::string> names;
    for (int i = 0; i < getLanguageCount(); i++)
        names.push_back(CMultiLingual::getInstance()->languageFileName(i));
    return joined(names);
}

// Masks the passwords in a DHCP option. Also omits anything that is not a pair of name and value, since that could be a
// password.
std::string withoutSecrets(const std::string& option) {
    std::vector<std::string> shown;
    for (const auto& [name, value] : readOptionPairs(option, "SNMP"))
        shown.push_back(name + "=" + (isSecretSetting(getTagByName(name)) ? "******" : urlWithoutCredentials(value)));
    return joined(shown);
}

// How a server list represents "no server".
constexpr std::string_view NONE = "0.0.0.0";

std::string unlessNone(const CServerList& names) {
    const std::string text = names.getDisplayText();
    return text == NONE ? "" : text;
}

std::string trustedFiles() {
    std::string text = unlessNone(setting<eDATA_TRUSTCERTS>());
    if (const size_t end = text.find(NONE); end != text.npos)
        text.replace(end, text.npos, " ");
    return text;
}

std::string namesOf(TrustList list) {
    return joined(retrieve_tc_fnames(list).value_or(FileNames{}));
}

std::string dhcpV6Server() {
    std::string server;
    return dhcpV6GetServerAddress(server) == 0 ? server : "::";
}

int signallingPort() {
    return serviceState() == ServiceState::CONNECTED ? CRASComm::getInstance()->connectionParameters().serverPort : 0;
}

bool isTunnelUp() {
    return setting<eDATA_VPNACTIVE>() == 1;
}

std::string moduleName(int module) {
    return module <= modmgr_count_modules() ? modmgr_module_name(module) : "";
}

// The algorithms and lifetime of a security association, numbered as in the VPN settings. All are 0 without a tunnel.
struct SaInfo {
    int cipher = 0;
    int hash = 0;
    int group = 0;
    int64_t seconds = 0;
    uint32_t kilobytes = 0;
};
constexpr int UNKNOWN = 255;

int aesNumber(size_t keyBytes) {
    return keyBytes == 16 ? 1 : keyBytes == 24 ? 4 : keyBytes == 32 ? 5 : UNKNOWN;
}

SaInfo phase1() {
    if (!isTunnelUp())
        return {};
    const auto current = ike_get_p1_sa_info();
    if (!current)
        return {UNKNOWN, UNKNOWN, UNKNOWN};
    const Phase1Proposal& agreed = current->agreed;
    const int cipher = agreed.cipher == IkeCipher::aes         ? aesNumber(agreed.keyBytes)
                       : agreed.cipher == IkeCipher::tripleDes ? 2
                                                               : 3;
    return {cipher, static_cast<int>(agreed.hash), current->group, current->remaining.count()};
}

int numberOf(const IpsecSa& sa) {
    if (!sa.cipher)
        return UNKNOWN;
    switch (*sa.cipher) {
        case EspCipher::aes:
            return aesNumber(sa.cipherKey.size());
        case EspCipher::tripleDes:
            return 2;
        case EspCipher::des:
            return 3;
        case EspCipher::null:
            return 6;
    }
    return UNKNOWN;
}

SaInfo phase2() {
    if (!isTunnelUp())
        return {};
    const auto current = VpnTunnel::instance().sas.ipsec_get_sa_info();
    if (!current)
        return {UNKNOWN, UNKNOWN};
    const int hash = current->sa.hash == IpsecHash::none ? UNKNOWN : static_cast<int>(current->sa.hash);
    return {numberOf(current->sa), hash, current->group, current->remaining.count(), current->sa.kilobytes};
}

// Returns the transport according to the setting: a tunnel that has fallen back from UDP to TCP is still reported as
// UDP.
int ikeTransport() {
    enum { UDP = 1, TCP = 2 };
    constexpr int ONLY_TCP = 2;
    return !isTunnelUp() ? 0 : setting<eDATA_NVIKEOVERTCP>() == ONLY_TCP ? +TCP : +UDP;
}

std::string lastRecord(std::optional<std::string> (CBlackBox::*read)(int) const, int (CBlackBox::*last)() const) {
    const CBlackBox& box = CBlackBox::getInstance();
    return (box.*read)((box.*last)() - 1).value_or("");
}

// --- Encoding ---

std::string encodeNumber(int64_t value) {
    return std::string(textOf(OctetWriter().littleEndian(static_cast<uint64_t>(value), 4).view()));
}

std::string encodeAddress(uint32_t address) {
    return std::string(textOf(OctetWriter().u32(address).view()));
}

std::string encodeText(std::string text) {
    constexpr size_t FIELD_SIZE = 256;
    text.resize(std::min(text.size(), FIELD_SIZE - 1));
    text.resize(FIELD_SIZE);
    return text;
}

constexpr struct Leaf {
    int32_t number;
    std::string (*read)();
} LEAVES[] = {
#define NUMBER(LEAF, ...) {LEAF, [] { return encodeNumber(__VA_ARGS__); }},
#define ADDRESS(LEAF, ...) {LEAF, [] { return encodeAddress(__VA_ARGS__); }},
#define TEXT(LEAF, ...) {LEAF, [] { return encodeText(__VA_ARGS__); }},
#include "manager/maint/snmp/leaves.inc"
#undef NUMBER
#undef ADDRESS
#undef TEXT
};
static_assert(std::ranges::adjacent_find(LEAVES, std::ranges::greater_equal{}, &Leaf::number) == std::end(LEAVES),
              "leaves.inc is searched by number: each has its place between the next lower and the next higher one");

}  // namespace

std::optional<std::string> snmpValue(int32_t leaf) {
    const auto row = std::ranges::lower_bound(LEAVES, leaf, {}, &Leaf::number);
    return row != std::end(LEAVES) && row->number == leaf ? std::optional(row->read()) : std::nullopt;
}
