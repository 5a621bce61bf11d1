#include "manager/ras/failover/storedLists.h"

#include <algorithm>
#include <cstdlib>
#include <sstream>

#include "manager/data/dataMgr.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/ras/transport/transportAddress.h"

namespace {

// Each list is split over several settings, since it is too long for one.
constexpr size_t FIRST_IDENTIFIERS = 37;
constexpr size_t FURTHER_IDENTIFIERS = 38;
constexpr size_t IDENTIFIER_CHARACTERS = 6;
constexpr SettingOf<ASCII_STR_DATA> SAVED_PARTS[] = {eDATA_NVRASGKLIST1, eDATA_NVRASGKLIST2, eDATA_NVRASGKLIST3,
                                                     eDATA_NVRASGKLIST4, eDATA_NVRASGKLIST5, eDATA_NVRASGKLIST6};
constexpr size_t ADDRESSES_IN_A_PART = 14;
constexpr size_t CHARACTERS_IN_A_PART = 255;
constexpr size_t SAVED_ADDRESSES = 74;

using Words = std::vector<std::string>;

CServerList& listInUse() {
    return setting<eDATA_RASGKLIST>();
}

Words split(const std::string& text) {
    Words words;
    std::istringstream stream(text);
    for (std::string word; std::getline(stream, word, ',');)
        words.push_back(word);
    return words;
}

// Joins up to `wanted` words, as many as fit into a setting. `next` is the index of the first word to join, and
// is advanced past the joined words.
std::string joinSome(const Words& words, size_t& next, size_t wanted) {
    std::string text;
    for (; next < words.size() && wanted > 0; next++, wanted--) {
        const std::string more = (text.empty() ? "" : ",") + words[next];
        if (text.size() + more.size() > CHARACTERS_IN_A_PART)
            break;
        text += more;
    }
    return text;
}

std::string textOf(const GKIdentifier& identifier) {
    std::string text;
    for (const char16_t unit : identifier)
        text += std::to_string(unit) + ' ';
    text = text.substr(0, IDENTIFIER_CHARACTERS);
    return text.substr(0, text.find_last_not_of(' ') + 1);
}

// Returns the first character of an identifier from the text that textOf() has created.
GKIdentifier identifierOf(const std::string& text) {
    return GKIdentifier(1, std::strtoul(text.c_str(), nullptr, 10));
}

void storeIdentifiers(const GKAgent& servers, const std::vector<CDSIPAddress>& addresses) {
    Words identifiers;
    for (const CDSIPAddress& address : addresses) {
        const auto server =
            std::ranges::find_if(servers.servers(), [&](const ServerList& list) { return list.holds(address); });
        if (server != servers.servers().end())
            identifiers.push_back(textOf(server->identifier()));
    }
    size_t next = 0;
    setSetting<eDATA_RASGKIDENTLIST1>(joinSome(identifiers, next, FIRST_IDENTIFIERS));
    setSetting<eDATA_RASGKIDENTLIST2>(joinSome(identifiers, next, FURTHER_IDENTIFIERS));
}

std::vector<CDSIPAddress> savedAndUsedAddresses() {
    listInUse().loadGatekeeperLists();
    std::vector<CDSIPAddress> addresses = addressesIn(eDATA_RASGKLIST);
    std::erase_if(addresses, [](const CDSIPAddress& address) { return address.IsEmpty(); });
    return addresses;
}

}  // namespace

std::vector<CDSIPAddress> addressesIn(SettingOf<SERVER_LIST_DATA> list) {
    const CServerList servers = list.get();
    std::vector<CDSIPAddress> addresses(servers.count());
    for (int position = 1; position <= servers.count(); position++) {
        const CServerList::Entry server = servers.getNth(position);
        CDSIPAddress& address = addresses[position - 1];
        if (!is_ipv6_unspecified(server->ip6Address) && !isv4Mappedv6Address(server->ip6Address))
            address.setIP6Address(server->ip6Address);
        if (address.IsEmpty())
            address.setIP4Address(server->ip);
    }
    return addresses;
}

GKAgent loadConfiguredServers() {
    GKAgent servers;
    char16_t number = 0;
    for (const CDSIPAddress& address : addressesIn(eDATA_MCIPADD))
        servers.AddAddress(address, GKIdentifier(1, number++), false);
    return servers;
}

void storeLists(const GKAgent& servers) {
    const std::vector<CDSIPAddress> addresses = servers.addresses();
    CServerList list;
    for (const CDSIPAddress& address : addresses)
        list.addAddress(&address);
    listInUse() = list;
    storeIdentifiers(servers, addresses);
}

void saveLists() {
    Words addresses = split(listInUse().getDisplayText());
    addresses.resize(std::min(addresses.size(), SAVED_ADDRESSES));
    size_t next = 0;
    for (const auto& part : SAVED_PARTS)
        part.set(joinSome(addresses, next, ADDRESSES_IN_A_PART));
    setSetting<eDATA_NVRASGKIDENTLIST1>(setting<eDATA_RASGKIDENTLIST1>());
    setSetting<eDATA_NVRASGKIDENTLIST2>(setting<eDATA_RASGKIDENTLIST2>());
}

std::optional<GKAgent> loadSavedAGL() {
    const Words identifiers = split(setting<eDATA_NVRASGKIDENTLIST1>() + ',' + setting<eDATA_NVRASGKIDENTLIST2>());
    const auto isBackup = [](const std::string& text) { return identifierOf(text) != MAIN_SERVER; };
    if (std::ranges::none_of(identifiers, isBackup))
        return std::nullopt;

    listInUse().clear();  // leaves only the saved addresses, whose order the identifiers have
    GKAgent servers;
    bool atBackup = false;
    size_t index = 0;
    for (const CDSIPAddress& address : savedAndUsedAddresses()) {
        const std::string identifier = index < identifiers.size() ? identifiers[index++] : "";
        servers.AddAddress(address, identifierOf(identifier), !atBackup && isBackup(identifier));
        atBackup |= isBackup(identifier);
    }
    storeLists(servers);
    return servers;
}

GKAgent rebuildFromGKList(size_t currentServer) {
    const std::vector<CDSIPAddress> addresses = savedAndUsedAddresses();
    GKAgent servers;
    for (size_t index = 0; index < addresses.size(); index++) {
        const size_t number = index < FIRST_IDENTIFIERS ? index : index - FIRST_IDENTIFIERS;
        servers.AddAddress(addresses[index], GKIdentifier(1, number), number == currentServer);
    }
    storeIdentifiers(servers, addresses);
    return servers;
}

void storeServerInUse(const CDSIPAddress& address) {
    CDataMgr::getInstance()->setValue_ipAddress(eDATA_CALLSRVRINUSE, &address, SET_BY_APP);
}
