#include "application/craft/procedures/addressProcedure.h"

#include <algorithm>

#include "application/craft/craftSession.h"
#include "application/craft/procedures/selections.h"
#include "application/craft/procedures/valueEntries.h"
#include "application/options/network/networkRows.h"
#include "application/uimgr/services/pages/entryScreen.h"
#include "core/net/ipv6Address.h"
#include "core/text/widenedText.h"
#include "manager/data/setting.h"

namespace {

constexpr std::string_view NO_ADDRESS = "0.0.0.0";

bool hasIPv6() {
    return setting<eDATA_NVIPV6STAT>() == 1;
}

// The call server is stored in several settings: a list of servers as text, and one address each for IPv4 and IPv6.
bool storeCallServer(const std::string& address) {
    if (parseIPv4(address))
        setSettingFromText(eDATA_NVCALLSRVR, address);
    else
        setSetting<eDATA_NVCALLSRVRIPV6STR>(address);
    return setSetting<eDATA_NVMCIPADD>(address);
}

// The phone uses the file server that was entered last, either by HTTP or HTTPS. If one of the two is removed, it uses
// the other.
template <DATA_TAG entered, DATA_TAG other>
bool storeFileServer(const std::string& address) {
    const std::string otherServer = setting<other>();
    if (!parseIPv4(address))
        setSetting<eDATA_NVFILESRVR6STR>(address);
    else if (address != NO_ADDRESS || otherServer.empty() || otherServer.starts_with(NO_ADDRESS))
        setSettingFromText(eDATA_NVFILESRVR, address);
    return setSetting<entered>(address);
}

template <DATA_TAG tag>
bool store(const std::string& address) {
    return setSettingFromText(tag, address);
}

struct Address {
    int label;
    TypedValue::Kind kind;
    bool (*store)(const std::string& address);
};

constexpr Address ADDRESSES[] = {
    {TEXT_PHONE_IPV4, TypedValue::ipv4Address, store<eDATA_NVIPADD>},
    {TEXT_PHONE_IPV6, TypedValue::ipv6Address, store<eDATA_NVIPADDV6STR>},
    {TEXT_CALL_SERVER, TypedValue::serverAddress, storeCallServer},
    {TEXT_ROUTER_IPV4, TypedValue::ipv4Address, store<eDATA_NVGIPADD>},
    {TEXT_MASK_IPV4, TypedValue::ipv4Address, store<eDATA_NVNETMASK>},
    {TEXT_HTTP_SERVER, TypedValue::serverAddress, storeFileServer<eDATA_NVHTTPSRVR, eDATA_NVTLSSRVR>},
    {TEXT_HTTPS_SERVER, TypedValue::serverAddress, storeFileServer<eDATA_NVTLSSRVR, eDATA_NVHTTPSRVR>},
};

// Returns an IPv6 address in canonical form, and other addresses unchanged.
std::string normalised(const std::string& typed) {
    const auto address = parseIPv6(typed);
    return address && !parseIPv4(typed) ? ipv6Text(*address) : typed;
}

}  // namespace

MenuPage AddressProcedure::buildLines() {
    const auto opensPage = [this](std::unique_ptr<MenuScreen> (*make)()) {
        return [this, make] { openOnTop(make()); };
    };
    MenuPage page{.title = TEXT_ADDRESS_PROCEDURES,
                  .prompt = menuText(PROMPT_SELECT_ADDRESS_TO_CHANGE),
                  .keys = {suggestedKey(SK_CHANGE, changesSelected()), {}, {}, menuKey(SK_BACK, goesBack())}};
    for (const Address& address : ADDRESSES) {
        if (address.kind == TypedValue::ipv6Address && !hasIPv6())
            continue;
        const std::u16string shown = u"   " + widened(shownAddress(address.label, craftSession.typed));
        page.rows.push_back(menuRow(menuText(address.label), enters(address.label)));
        page.rows.push_back(lineRow(LINE_VALUE, {shown}, enters(address.label)));
    }
    page.rows.push_back(valueRow(TEXT_802_1Q, taggingText(), opensPage(makeTaggingProcedure)));
    page.rows.push_back(valueRow(TEXT_VLAN_ID, widened(settingAsText(eDATA_L2QVLAN)), opensPage(makeVlanProcedure)));
    page.rows.push_back(
        valueRow(TEXT_VLAN_TEST, widened(settingAsText(eDATA_VLANTEST)), opensPage(makeVlanTestProcedure)));
    return page;
}

MenuAction AddressProcedure::enters(int label) {
    return [this, label] {
        const Address& address = *std::ranges::find(ADDRESSES, label, &Address::label);
        const bool isServer = address.kind == TypedValue::serverAddress;
        const auto store = [&address](const std::string& typed) {
            const std::string text = normalised(typed);
            if (!address.store(text))
                return false;
            craftSession.typed[address.label] = text;
            craftSession.restartIsDue = true;
            return true;
        };
        openOnTop(std::make_unique<EntryScreen>(
            Entry{.title = TEXT_ADDRESS_PROCEDURES,
                  .subTitle = menuText(label),
                  .current = widened(shownAddress(label, craftSession.typed)),
                  .input = TypedValue{isServer && !hasIPv6() ? TypedValue::ipv4Address : address.kind},
                  .store = store}));
    };
}
