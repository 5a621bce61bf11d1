#include "application/options/network/networkRows.h"

#include <span>

#include "core/text/widenedText.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/data/setting.h"
#include "manager/data/softwareVersion.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/module/modMgr.h"

namespace {

using Rows = std::vector<MenuRow>;

constexpr int AUTO_NEGOTIATION = 1;

// Returns the text for the value of a setting, which is an index from 0, or an empty one if there is none.
std::u16string textAmong(std::initializer_list<int> textIds, size_t value) {
    return value < textIds.size() && textIds.begin()[value] != NO_TEXT_ID ? menuText(textIds.begin()[value]) : u"";
}

// Does nothing if the value is empty.
void addValue(Rows& rows, int label, const std::u16string& value) {
    if (!value.empty())
        rows.push_back(valueRow(label, value));
}

void addSetting(Rows& rows, int label, DATA_TAG tag) {
    addValue(rows, label, widened(settingAsText(tag)));
}

MenuRow settingRow(int label, DATA_TAG tag) {
    return valueRow(label, widened(settingAsText(tag)));
}

// The address has a separate row, since it may be too long to fit beside its label.
void addAddress(Rows& rows, const std::u16string& label, const std::string& address) {
    rows.push_back(menuRow(label, {}));
    rows.push_back(lineRow(LINE_VALUE, {u"   " + widened(address)}));
}

void addVlan(Rows& rows) {
    rows.push_back(valueRow(TEXT_802_1Q, taggingText()));
    if (setting<eDATA_L2Q>() == TAGGING_OFF)
        return;
    rows.push_back(settingRow(TEXT_VLAN_ID, eDATA_L2QVLAN));
    rows.push_back(settingRow(TEXT_VLAN_TEST, eDATA_VLANTEST));
}

std::u16string portMode(int mode) {
    return textAmong({TEXT_DISABLED, NO_TEXT_ID, TEXT_10MBPS_HALF, TEXT_10MBPS_FULL, TEXT_100MBPS_HALF,
                      TEXT_100MBPS_FULL, TEXT_1000MBPS_FULL},
                     mode);
}

void addPort(Rows& rows, int label, int configured, int current) {
    if (configured != AUTO_NEGOTIATION)
        return addValue(rows, label, portMode(configured));
    if (const std::u16string mode = portMode(current); !mode.empty())
        rows.push_back(lineRow(LINE_LABEL_TWO_VALUES, {menuText(label), menuText(TEXT_AUTO) + u":", mode}));
}

std::u16string linkSpeed() {
    const int configured = setting<eDATA_PHY1STAT>();
    const size_t mode = configured == AUTO_NEGOTIATION ? setting<eDATA_CURRPHY1STAT>() : configured;
    const std::u16string SPEEDS[] = {menuText(TEXT_NO),      u"", u"10Mbps", u"10Mbps", u"100Mbps", u"100Mbps",
                                     menuText(TEXT_1000MBPS)};
    return mode < std::size(SPEEDS) ? SPEEDS[mode] : u"";
}

}  // namespace

std::u16string taggingText() {
    return textAmong({TEXT_AUTO, TEXT_ON, TEXT_OFF}, setting<eDATA_L2Q>());
}

Rows ipParameterRows(const TypedAddresses& typed) {
    const bool hasIPv6 = setting<eDATA_NVIPV6STAT>() == 1;
    Rows rows;
    const auto add = [&](int label) { addAddress(rows, menuText(label), shownAddress(label, typed)); };
    add(TEXT_PHONE_IPV4);
    if (hasIPv6) {
        add(TEXT_PHONE_IPV6);
        addAddress(rows, u"Phone(IPv6LL)", setting<eDATA_IPADDV6LLSTR>());
    }
    add(TEXT_CALL_SERVER);
    rows.push_back(valueRow(TEXT_SUPPLICANT, textAmong({TEXT_DISABLED, TEXT_UNICAST_ONLY, TEXT_UNICAST_MULTICAST},
                                                       setting<eDATA_DOT1XSTAT>())));
    rows.push_back(valueRow(TEXT_PASS_THRU,
                            textAmong({TEXT_ENABLED, TEXT_ENABLED_W_LOGOFF, TEXT_DISABLED}, setting<eDATA_DOT1X>())));
    add(TEXT_ROUTER_IPV4);
    if (hasIPv6)
        add(TEXT_ROUTER_IPV6);
    for (const int label : {TEXT_MASK_IPV4, TEXT_HTTP_SERVER, TEXT_HTTPS_SERVER})
        add(label);
    addVlan(rows);
    return rows;
}

Rows qualityOfServiceRows() {
    return {settingRow(TEXT_L2_AUDIO, eDATA_L2QAUD), settingRow(TEXT_L2_SIGNALING, eDATA_L2QSIG),
            settingRow(TEXT_L3_AUDIO, eDATA_DSCPAUD), settingRow(TEXT_L3_SIGNALING, eDATA_DSCPSIG)};
}

Rows interfaceRows() {
    Rows rows;
    addPort(rows, TEXT_ETHERNET, setting<eDATA_PHY1STAT>(), setting<eDATA_CURRPHY1STAT>());
    addPort(rows, TEXT_PC_ETHERNET, setting<eDATA_PHY2STAT>(), setting<eDATA_CURRPHY2STAT>());
    return rows;
}

Rows miscellaneousRows() {
    Rows rows;
    addSetting(rows, TEXT_MODEL, eDATA_MODEL);
    addSetting(rows, TEXT_PHONE_SN, eDATA_PHONESN);
    addSetting(rows, TEXT_MAC, eDATA_MACADDR);
    addSetting(rows, TEXT_GROUP, eDATA_GROUP);
    addValue(rows, TEXT_PROTOCOL, u"H323");
    addSetting(rows, SK_RELEASE, eDATA_NVAPPINUSE);
    addValue(rows, TEXT_ETHERNET, linkSpeed());
    addValue(rows, TEXT_BACKUP_RELEASE, widened(backupReleaseText()));
    for (int module = 1; module <= modmgr_count_modules(); ++module)
        rows.push_back(valueRow(menuText(TEXT_BUTTON_MODULE) + u' ' + widened(std::to_string(module)),
                                widened(modmgr_module_name(module))));
    addSetting(rows, TEXT_PROXY_SERVER, eDATA_WMLPROXY);
    return rows;
}
