#include "core/offered/net/phoneAddresses.h"

#include <sys/socket.h>

#include <algorithm>
#include <cstdio>

#include "platform/console/console.h"
#include "platform/network/interface.h"

namespace {

constexpr size_t MAX_LISTED_PER_KIND = 6;

bool isGlobal(const IPv6Bytes& address) {
    return (address[0] & 0xe0) == 0x20;
}

bool isUniqueLocal(const IPv6Bytes& address) {
    return (address[0] & 0xfe) == 0xfc;
}

bool isLinkLocal(const IPv6Bytes& address) {
    return address[0] == 0xfe && (address[1] & 0xc0) == 0x80;
}

std::vector<IPv6Bytes> ownAddresses(bool (*kind)(const IPv6Bytes&) = [](const IPv6Bytes&) { return true; }) {
    std::vector<IPv6Bytes> addresses;
    for (const InterfaceAddress& own : interfaceAddresses(networkInterfaceName()))
        if (own.family == AF_INET6 && kind(own.address))
            addresses.push_back(own.address);
    return addresses;
}

int textOfFirst(const std::vector<IPv6Bytes>& addresses, std::string& text) {
    text = addresses.empty() ? "::" : ipv6Text(addresses.front());
    return addresses.empty() ? -1 : 0;
}

std::vector<IPv6Bytes> listKind(const char* range, bool (*kind)(const IPv6Bytes&)) {
    std::vector<IPv6Bytes> addresses = ownAddresses(kind);
    addresses.resize(std::min(addresses.size(), MAX_LISTED_PER_KIND));
    printLine("%zu IPv6 Addresses found (%s) : ", addresses.size(), range);
    for (size_t i = 0; i < addresses.size(); ++i)
        printLine("\t%zu: %s", i, ipv6Text(addresses[i]).c_str());
    return addresses;
}

}  // namespace

int setPhoneIP6Addr(const IPv6Bytes& address) {
    if (is_ipv6_unspecified(address)) {
        std::printf("\n phon_addr is ::");
        return -1;
    }
    const std::string text = ipv6Text(address);
    printLine("\n!!!!! Inside setPhoneIP6Addr - The tempIP6Address value is: %s !!!!!", text.c_str());
    if (addInterfaceIPv6(text) != 0)
        std::perror("setPhoneIP6Addr");
    return 1;
}

int delPhoneIP6Addr(const std::string& address) {
    const auto bytes = parseIPv6(address);
    if (!bytes) {
        printLine("\ndelPhoneIP6Addr(): !!! The phoneAddr is NOT VALID!!!");
        return 0;
    }
    if (isv4Mappedv6Address(*bytes))
        return 0;
    if (removeInterfaceIPv6(ipv6Text(*bytes)) != 0)
        std::perror("delPhoneIP6Addr");
    return 1;
}

void deletePhoneIPv6Addresses() {
    std::string address;
    if (getGlobalIPv6Text(address) == 0)
        delPhoneIP6Addr(address);
    if (get_link_local_ipv6(address) == 0)
        delPhoneIP6Addr(address);
}

void deleteAllGlobalAddrExcept(const std::string& address) {
    const auto kept = parseIPv6(address);
    for (const IPv6Bytes& own : print_ipv6_addresses())
        if (own != kept)
            delPhoneIP6Addr(ipv6Text(own));
}

int getGlobalIPv6Text(std::string& address) {
    const auto global = ownAddresses(isGlobal);
    return textOfFirst(global.empty() ? ownAddresses(isUniqueLocal) : global, address);
}

int get_link_local_ipv6(std::string& address) {
    return textOfFirst(ownAddresses(isLinkLocal), address);
}

int in6_getOneSingleMyIPV6Addr(IPv6Bytes& address) {
    for (const auto kind : {isGlobal, isUniqueLocal, isLinkLocal}) {
        const auto addresses = ownAddresses(kind);
        if (addresses.empty())
            continue;
        address = addresses.front();
        return 0;
    }
    return -1;
}

std::vector<IPv6Bytes> print_ipv6_addresses() {
    std::vector<IPv6Bytes> addresses = listKind("2000,3FFF", isGlobal);
    const std::vector<IPv6Bytes> uniqueLocal = listKind("FC00,FDFF", isUniqueLocal);
    addresses.insert(addresses.end(), uniqueLocal.begin(), uniqueLocal.end());
    return addresses;
}

int getSourceAddress(const IPv6Bytes& destination, IPv6Bytes& source) {
    const auto addresses = ownAddresses();
    const bool nearby = isLinkLocal(destination);
    // Prefers link-local addresses for link-local destinations, and other addresses for all others.
    const auto suitability = [&](const IPv6Bytes& address) {
        return std::pair(isLinkLocal(address) == nearby, ip6CommonPrefixLength(address, destination));
    };
    const auto best = std::max_element(addresses.begin(), addresses.end(),
                                       [&](const auto& a, const auto& b) { return suitability(a) < suitability(b); });
    if (best == addresses.end()) {
        printLine("IPV6: getSourceAddress>> Error no address found ! ");
        return -1;
    }
    source = *best;
    printLine("IPV6: getSourceAddress>> returning address %s ", ipv6Text(source).c_str());
    return 0;
}
