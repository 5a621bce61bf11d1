#include "manager/data/serverList.h"

#include <netinet/in.h>

#include <algorithm>
#include <mutex>

#include "core/net/ipAddress.h"
#include "manager/data/setting.h"
#include "manager/data/store/settingText.h"
#include "platform/console/console.h"

namespace {

constexpr char NO_ADDRESS[] = "0.0.0.0";

Server serverAt(uint32_t address) {
    IPv6Bytes mapped = ipv4_to_mapped_ipv6(address);
    return {.ip = address, .ipStr = ipv4Text(address), .ip6Address = mapped, .ip6Str = ipv6Text(mapped)};
}

Server serverAt(const IPv6Bytes& address) {
    if (auto embedded = embeddedIPv4(address))
        return serverAt(*embedded);
    return {.ipStr = NO_ADDRESS, .ip6Address = address, .ip6Str = ipv6Text(address)};
}

std::string textOf(const Server& server) {
    if (!server.name.empty())
        return server.name;
    return server.ip == 0 && !is_ipv6_unspecified(server.ip6Address) ? server.ip6Str : server.ipStr;
}

}  // namespace

bool Server::hasAddress() const {
    return ip != 0 || !is_ipv6_unspecified(ip6Address);
}

CServerList::CServerList(const CServerList& other) {
    *this = other;
}

CServerList& CServerList::operator=(const CServerList& other) {
    if (this == &other)
        return *this;
    // Holds only one lock at a time, to avoid a deadlock if two tasks assign two lists to each other.
    std::unique_lock otherLock(other.m_mutex);
    std::vector<Entry> servers = other.m_servers;
    std::string listText = other.m_listText;
    otherLock.unlock();

    std::lock_guard lock(m_mutex);
    clear();
    m_servers = std::move(servers);
    m_listText = std::move(listText);
    return *this;
}

bool CServerList::append(Server server) {
    std::lock_guard lock(m_mutex);
    m_listText += (m_servers.empty() ? "" : ",") + textOf(server);
    m_servers.push_back(std::make_shared<const Server>(std::move(server)));
    return true;
}

bool CServerList::addIPv4(uint32_t address) {
    return append(serverAt(address));
}

bool CServerList::addIPv6(const IPv6Bytes& address) {
    return append(serverAt(address));
}

bool CServerList::addAddress(const CDSIPAddress* address) {
    if (!address)
        return false;
    return stackConfiguredTo == IP_MODE_IPV4 ? addIPv4(address->GetIPv4()) : addIPv6(address->getIP6Address());
}

bool CServerList::setFromString(std::string_view text) {
    if (text.empty())
        return addIPv4(0);
    if (auto address = parseIPv4(text))
        return addIPv4(*address);
    if (auto address = parseIPv6(text))
        return addIPv6(*address);
    return append({.ipStr = NO_ADDRESS, .name = std::string(text)});
}

bool CServerList::addServer(uint32_t address, std::string_view name) {
    if (address == 0)
        return !name.empty() && setFromString(name);
    Server server = serverAt(address);
    server.name = name;
    return append(std::move(server));
}

bool CServerList::addServer6(const IPv6Bytes& address, std::string_view name) {
    if (address == IPv6Bytes{})
        return !name.empty() && setFromString(name);
    Server server = serverAt(address);
    server.name = name;
    return append(std::move(server));
}

bool CServerList::addServerAddress(const CDSIPAddress* address, std::string_view name) {
    if (!address)
        return false;
    return stackConfiguredTo == IP_MODE_IPV4 ? addServer(address->GetIPv4(), name)
                                             : addServer6(address->getIP6Address(), name);
}

bool CServerList::addServerRecord(const Server& server) {
    return append(server);
}

void CServerList::loadGatekeeperLists() {
    std::string saved;
    for (DATA_TAG tag : {eDATA_NVRASGKLIST1, eDATA_NVRASGKLIST2, eDATA_NVRASGKLIST3, eDATA_NVRASGKLIST4,
                         eDATA_NVRASGKLIST5, eDATA_NVRASGKLIST6}) {
        std::string part = settingAsText(tag);
        if (part.empty())
            break;
        saved += (saved.empty() ? "" : ",") + part;
    }
    if (saved.empty())
        return;
    for (const std::string& server : splitAtCommas(saved)) {
        if (!containsText(server))
            setFromString(server);
    }
}

bool CServerList::clear() {
    std::lock_guard lock(m_mutex);
    m_servers.clear();
    m_listText.clear();
    m_nextPosition = 1;
    m_inUsePosition = NONE_IN_USE;
    return true;
}

int CServerList::count() const {
    std::lock_guard lock(m_mutex);
    return static_cast<int>(m_servers.size());
}

bool CServerList::isEmpty() const {
    return find([](const Server& server) { return textOf(server) != NO_ADDRESS; }) == 0;
}

CServerList::Entry CServerList::getNth(int position) const {
    std::lock_guard lock(m_mutex);
    return position >= 1 && position <= count() ? m_servers[position - 1] : nullptr;
}

std::string CServerList::getDisplayText() const {
    std::lock_guard lock(m_mutex);
    return m_listText;
}

template <typename Matches>
int CServerList::find(Matches matches) const {
    std::lock_guard lock(m_mutex);
    auto found = std::ranges::find_if(m_servers, [&](const Entry& server) { return matches(*server); });
    return found == m_servers.end() ? 0 : static_cast<int>(found - m_servers.begin()) + 1;
}

template <typename Matches>
CServerList::Entry CServerList::first(Matches matches) const {
    std::lock_guard lock(m_mutex);
    return getNth(find(matches));
}

bool CServerList::containsIPv4(uint32_t address) const {
    return find([=](const Server& server) { return server.ip == address; }) > 0;
}

bool CServerList::containsIPv6(const IPv6Bytes& address) const {
    return find([&](const Server& server) { return server.ip6Address == address; }) > 0;
}

bool CServerList::containsText(std::string_view text) const {
    if (auto address = parseIPv4(text))
        return containsIPv4(*address);
    if (auto address = parseIPv6(text))
        return containsIPv6(*address);
    return find([=](const Server& server) { return server.name == text; }) > 0;
}

std::string CServerList::findNameByIPv4(uint32_t networkOrderAddress) const {
    uint32_t address = ntohl(networkOrderAddress);
    Entry server = first([=](const Server& s) { return s.ip == address && !s.name.empty(); });
    return server ? server->name : std::string();
}

std::string CServerList::findNameByIPv6(const IPv6Bytes& address) const {
    Entry server = first([&](const Server& s) { return s.ip6Address == address && !s.name.empty(); });
    return server ? server->name : std::string();
}

template <typename Matches>
bool CServerList::setInUse(Matches matches) {
    std::lock_guard lock(m_mutex);
    int position = find(matches);
    if (position > 0)
        m_inUsePosition = position;
    return position > 0;
}

bool CServerList::setInUseByIPv4(uint32_t address) {
    return address != 0 && setInUse([=](const Server& server) { return server.ip == address; });
}

bool CServerList::setInUseByIPv6(const IPv6Bytes& address) {
    return !is_ipv6_unspecified(address) &&
           setInUse([&](const Server& server) { return server.ip6Address == address; });
}

bool CServerList::setInUseByAddress(const CDSIPAddress* address) {
    if (!address)
        return false;
    return stackConfiguredTo == IP_MODE_IPV4 ? setInUseByIPv4(address->GetIPv4())
                                             : setInUseByIPv6(address->getIP6Address());
}

bool CServerList::setInUseByName(std::string_view name) {
    return !name.empty() && setInUse([=](const Server& server) { return server.name == name; });
}

CServerList::Entry CServerList::inUse() const {
    std::lock_guard lock(m_mutex);
    return getNth(m_inUsePosition);
}

uint32_t CServerList::getInUse() const {
    Entry server = inUse();
    return server ? server->ip : 0;
}

bool CServerList::getInUseIPv6(IPv6Bytes& address) const {
    Entry server = inUse();
    if (server)
        address = server->ip6Address;
    return server != nullptr;
}

std::string CServerList::getInUseAddrText() const {
    Entry server = inUse();
    return server ? server->ipStr : std::string();
}

std::string CServerList::getInUseIPv6Text() const {
    Entry server = inUse();
    return server ? server->ip6Str : std::string();
}

std::string CServerList::getInUseName() const {
    Entry server = inUse();
    return server ? server->name : std::string();
}

void CServerList::rewind() {
    std::lock_guard lock(m_mutex);
    m_nextPosition = 1;
}

CServerList::Entry CServerList::nextServer() {
    std::lock_guard lock(m_mutex);
    Entry server = getNth(m_nextPosition);
    if (server)
        ++m_nextPosition;
    return server;
}

uint32_t CServerList::nextIPv4() {
    Entry server = nextServer();
    return server ? server->ip : 0;
}

IPv6Bytes CServerList::nextIPv6() {
    Entry server = nextServer();
    return server ? server->ip6Address : IPv6Bytes{};
}

void CServerList::nextAddress(CDSIPAddress& address) {
    if (stackConfiguredTo == IP_MODE_IPV4)
        address.setIP4Address(nextIPv4());
    else
        address.setIP6Address(nextIPv6());
}

std::string CServerList::nextAddrText() {
    Entry server = nextServer();
    return server ? server->ipStr : std::string();
}

std::string CServerList::nextIPv6Text() {
    Entry server = nextServer();
    return server ? server->ip6Str : std::string();
}

std::string CServerList::nextName() {
    Entry server = nextServer();
    return server ? server->name : std::string();
}

void CServerList::show() const {
    std::lock_guard lock(m_mutex);
    for (int position = 1; position <= count(); ++position) {
        const Server& server = *getNth(position);
        printLine("CServerList::show ():%d ==> 0x%x\t%s\t%s ", position, server.ip, server.ipStr.c_str(),
                  server.name.c_str());
        printLine("CServerList::show ():%d ==> %s -%s \t", position, server.ip6Str.c_str(), server.name.c_str());
    }
    printLine("CServerList::show (): %s", m_listText.c_str());
}

void CServerList::printServer(const Entry& server) {
    if (!server) {
        printLine("\nCServerList :: show The server is NULL....");
        return;
    }
    printLine("\nCServerList :: show ip = 0x%X, ipStr = %s, name = %s ", server->ip, server->ipStr.c_str(),
              server->name.c_str());
    printLine("\nCServerList :: show ip6Str = %s, name = %s ", server->ip6Str.c_str(), server->name.c_str());
}
