#include "application/options/network/networkAddresses.h"

#include "core/net/ipv6Address.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/resources/texts/textIds.h"

namespace {

// Returns the server that the phone currently uses, or else the first one on the list.
std::string server(DATA_TAG inUse, DATA_TAG inUseIPv6, const CServerList& list) {
    for (const DATA_TAG tag : {inUseIPv6, inUse})
        if (const std::string text = settingAsText(tag); !text.empty() && text != "::" && text != "0.0.0.0")
            return text;
    const CServerList::Entry first = list.getNth(1);
    if (!first)
        return "0.0.0.0";
    return first->ip != 0 ? first->ipStr : first->name.empty() ? first->ip6Str : first->name;
}

std::string addressInUse(int label) {
    switch (label) {
        case TEXT_PHONE_IPV4:
            return settingAsText(eDATA_IPADD);
        case TEXT_PHONE_IPV6:
            return setting<eDATA_IPADDV6STR>();
        case TEXT_CALL_SERVER:
            return server(eDATA_CALLSRVRINUSE, eDATA_CALLSRVRIPV6INUSESTR, setting<eDATA_MCIPADD>());
        case TEXT_ROUTER_IPV4:
            return ipv4Text(setting<eDATA_GIPADD>().getInUse());
        case TEXT_ROUTER_IPV6:
            return setting<eDATA_GIPADDV6STR>();
        case TEXT_MASK_IPV4:
            return settingAsText(eDATA_NETMASK);
        case TEXT_HTTP_SERVER:
            return server(eDATA_CURRHTTPSRVR, eDATA_CURRHTTPSRVRIPV6STR, setting<eDATA_HTTPSRVR>());
        case TEXT_HTTPS_SERVER:
            return server(eDATA_CURRTLSSRVR, eDATA_CURRTLSSRVRIPV6STR, setting<eDATA_TLSSRVR>());
    }
    return "";
}

}  // namespace

std::string shownAddress(int label, const TypedAddresses& typed) {
    constexpr std::string_view MAPPED = "::ffff:";
    const auto entered = typed.find(label);
    const std::string address = entered == typed.end() ? addressInUse(label) : entered->second;
    const bool isMapped = address.starts_with(MAPPED) && parseIPv4(address.substr(MAPPED.size()));
    return isMapped ? address.substr(MAPPED.size()) : address;
}
