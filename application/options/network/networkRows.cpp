#include "application/options/network/networkRows.h"

#include <span>

#include "core/net/ipv6Address.h"
#include "core/text/widenedText.h"
#include "manager/data/dspgOptionsConfig.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/languageTexts.h"

namespace {

using Rows = std::vector<MenuRow>;

constexpr int AUTO_NEGOTIATION = 1, NO_TAGGING = 2;

// By the value of a setting; none for one beyond them.
std::u16string textAmong(std::initializer_list<int> textIds, size_t value) {
    return value < textIds.size() && textIds.begin()[value] != NO_TEXT_ID ? menuText(textIds.begin()[value]) : u"";
}

MenuRow settingRow(int label, DATA_TAG tag) {
    return valueRow(label, widened(settingAsText(tag)));
}

// An address may be too long for the room beside its label.
void addAddress(Rows& rows, const std::u16string& label, std::string_view address) {
    constexpr std::string_view MAPPED = "::ffff:";
    if (address.starts_with(MAPPED) && parseIPv4(std::string(address.substr(MAPPED.size()))))
        address.remove_prefix(MAPPED.size());
    rows.push_back(menuRow(label, {}));
    rows.push_back(lineRow(LINE_VALUE, {u"   " + widened(address)}));
}

void addAddress(Rows& rows, int label, const std::string& address) {
    addAddress(rows, menuText(label), address);
}

// The one that the phone speaks to, or else the first that it has been told of.
std::string server(DATA_TAG inUse, DATA_TAG inUseIPv6, const CServerList& list) {
    for (const DATA_TAG tag : {inUseIPv6, inUse})
        if (const std::string text = settingAsText(tag); !text.empty() && text != "::" && text != "0.0.0.0")
            return text;
    const CServerList::Entry first = list.getNth(1);
    if (!first)
        return "0.0.0.0";
    return first->ip != 0 ? first->ipStr : first->name.empty() ? first->ip6Str : first->name;
}

void addVlan(Rows& rows) {
    const int tagging = setting<eDATA_L2Q>();
    rows.push_back(
        valueRow(TEXT_802_1Q, tagging == 0 ? u"auto" : menuText(tagging == NO_TAGGING ? TEXT_OFF : TEXT_ON)));
    if (tagging == NO_TAGGING)
        return;
    rows.push_back(settingRow(TEXT_VLAN_ID, eDATA_L2QVLAN));
    rows.push_back(settingRow(TEXT_VLAN_TEST, eDATA_VLANTEST));
}

std::u16string portMode(int mode) {
    return textAmong({TEXT_DISABLED, NO_TEXT_ID, TEXT_10MBPS_HALF, TEXT_10MBPS_FULL, TEXT_100MBPS_HALF,
                      TEXT_100MBPS_FULL, TEXT_1000MBPS_FULL},
                     mode);
}

MenuRow portRow(int label, int wanted, int present) {
    if (wanted != AUTO_NEGOTIATION)
        return valueRow(label, portMode(wanted));
    return lineRow(LINE_LABEL_TWO_VALUES, {menuText(label), menuText(TEXT_AUTO) + u":", portMode(present)});
}

std::u16string linkSpeed() {
    const int wanted = setting<eDATA_PHY1STAT>();
    const size_t mode = wanted == AUTO_NEGOTIATION ? setting<eDATA_CURRPHY1STAT>() : wanted;
    const std::u16string SPEEDS[] = {menuText(TEXT_NO),      u"", u"10Mbps", u"10Mbps", u"100Mbps", u"100Mbps",
                                     menuText(TEXT_1000MBPS)};
    return mode < std::size(SPEEDS) ? SPEEDS[mode] : u"";
}

}  // namespace

Rows ipParameterRows() {
    const bool hasIPv6 = setting<eDATA_NVIPV6STAT>() == 1;
    Rows rows;
    addAddress(rows, TEXT_PHONE_IPV4, settingAsText(eDATA_IPADD));
    if (hasIPv6) {
        addAddress(rows, TEXT_PHONE_IPV6, setting<eDATA_IPADDV6STR>());
        addAddress(rows, u"Phone(IPv6LL)", setting<eDATA_IPADDV6LLSTR>());
    }
    addAddress(rows, TEXT_CALL_SERVER,
               server(eDATA_CALLSRVRINUSE, eDATA_CALLSRVRIPV6INUSESTR, setting<eDATA_MCIPADD>()));
    rows.push_back(valueRow(TEXT_SUPPLICANT, textAmong({TEXT_DISABLED, TEXT_UNICAST_ONLY, TEXT_UNICAST_MULTICAST},
                                                       setting<eDATA_DOT1XSTAT>())));
    rows.push_back(valueRow(TEXT_PASS_THRU,
                            textAmong({TEXT_ENABLED, TEXT_ENABLED_W_LOGOFF, TEXT_DISABLED}, setting<eDATA_DOT1X>())));
    addAddress(rows, TEXT_ROUTER_IPV4, ipv4Text(setting<eDATA_GIPADD>().getInUse()));
    if (hasIPv6)
        addAddress(rows, TEXT_ROUTER_IPV6, setting<eDATA_GIPADDV6STR>());
    addAddress(rows, TEXT_MASK_IPV4, settingAsText(eDATA_NETMASK));
    addAddress(rows, TEXT_HTTP_SERVER,
               server(eDATA_CURRHTTPSRVR, eDATA_CURRHTTPSRVRIPV6STR, setting<eDATA_HTTPSRVR>()));
    addAddress(rows, TEXT_HTTPS_SERVER, server(eDATA_CURRTLSSRVR, eDATA_CURRTLSSRVRIPV6STR, setting<eDATA_TLSSRVR>()));
    addVlan(rows);
    return rows;
}

Rows qualityOfServiceRows() {
    return {settingRow(TEXT_L2_AUDIO, eDATA_L2QAUD), settingRow(TEXT_L2_SIGNALING, eDATA_L2QSIG),
            settingRow(TEXT_L3_AUDIO, eDATA_DSCPAUD), settingRow(TEXT_L3_SIGNALING, eDATA_DSCPSIG)};
}

Rows interfaceRows() {
    return {portRow(TEXT_ETHERNET, setting<eDATA_PHY1STAT>(), setting<eDATA_CURRPHY1STAT>()),
            portRow(TEXT_PC_ETHERNET, setting<eDATA_PHY2STAT>(), setting<eDATA_CURRPHY2STAT>())};
}

Rows miscellaneousRows() {
    return {settingRow(TEXT_MODEL, eDATA_MODEL),
            settingRow(TEXT_PHONE_SN, eDATA_PHONESN),
            settingRow(TEXT_MAC, eDATA_MACADDR),
            settingRow(TEXT_GROUP, eDATA_GROUP),
            valueRow(TEXT_PROTOCOL, u"H323"),
            settingRow(SK_RELEASE, eDATA_NVAPPINUSE),
            valueRow(TEXT_ETHERNET, linkSpeed()),
            valueRow(TEXT_BACKUP_RELEASE, widened(CDspgOptionsConfig::instance().GetBackupReleaseText())),
            settingRow(TEXT_PROXY_SERVER, eDATA_WMLPROXY)};
}
