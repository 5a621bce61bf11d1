#include "manager/config/dhcp/dhcpLease.h"

#include <algorithm>
#include <charconv>
#include <mutex>
#include <sstream>

#include "core/net/ipv6Address.h"
#include "core/net/phoneAddresses.h"
#include "manager/data/CDataMgr.h"
#include "platform/mutex.h"

namespace {

constexpr size_t LONGEST_TEXT = 255;

std::string valueOf(const DhcpValues& values, const std::string& name) {
    const auto found = values.find(name);
    return found == values.end() ? std::string() : found->second;
}

uint32_t addressOf(const DhcpValues& values, const std::string& name) {
    return parseIPv4(valueOf(values, name)).value_or(0);
}

std::vector<std::string> addressesOf(const DhcpValues& values, const std::string& name) {
    std::vector<std::string> addresses;
    std::istringstream words(valueOf(values, name));
    for (std::string word; words >> word;)
        if (const auto address = parseIPv4(word); address && *address != 0)
            addresses.push_back(ipv4Text(*address));
    return addresses;
}

// A name reaches files and other programs: one with anything else in it is none.
std::string hostNameOf(const DhcpValues& values, const std::string& name) {
    const std::string text = valueOf(values, name);
    const auto allowed = [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '.' || c == '-';
    };
    return text.size() <= LONGEST_TEXT && std::ranges::all_of(text, allowed) ? text : std::string();
}

// Up to the first zero byte, as some servers send one at the end.
std::string textOption(const DhcpValues& values, int option) {
    constexpr size_t LONGEST_OPTION = 1024;
    const std::string digits = valueOf(values, "opt" + std::to_string(option));
    std::string text;
    for (size_t at = 0; at + 1 < digits.size() && text.size() < LONGEST_OPTION; at += 2) {
        uint8_t byte = 0;
        const char* const end = digits.data() + at + 2;
        if (std::from_chars(digits.data() + at, end, byte, 16).ptr != end || byte == 0)
            break;
        if (byte >= ' ' && byte < 0x7f)
            text += static_cast<char>(byte);
    }
    return text;
}

uint32_t netmaskFor(uint32_t address, uint32_t given) {
    if (given != 0 && netmaskCheck(given) == 0)
        return given;
    return address < 0x80000000 ? 0xff000000 : address < 0xc0000000 ? 0xffff0000 : 0xffffff00;
}

Mutex leaseMutex;
std::optional<DhcpLease>& leaseInUse() {
    static auto& lease = *new std::optional<DhcpLease>;
    return lease;
}

}  // namespace

std::optional<DhcpLease> readDhcpLease(const DhcpValues& values, int siteOption) {
    constexpr int VENDOR_OPTION = 43;
    const uint32_t address = addressOf(values, "ip");
    const uint32_t netmask = netmaskFor(address, addressOf(values, "subnet"));
    if (address == 0 || flagsPartialMask(address, netmask) != 1)
        return std::nullopt;
    uint32_t seconds = 0;
    const std::string duration = valueOf(values, "lease");
    std::from_chars(duration.data(), duration.data() + duration.size(), seconds);
    return DhcpLease{.network = {.address = address,
                                 .netmask = netmask,
                                 .routers = addressesOf(values, "router"),
                                 .nameServers = addressesOf(values, "dns"),
                                 .domain = hostNameOf(values, "domain"),
                                 .siteOption = textOption(values, siteOption),
                                 .vendorOption = textOption(values, VENDOR_OPTION)},
                     .server = addressOf(values, "serverid"),
                     .hostName = hostNameOf(values, "hostname"),
                     .duration = std::chrono::seconds(seconds),
                     .granted = std::chrono::steady_clock::now()};
}

std::optional<DhcpLease> dhcpLease() {
    std::lock_guard lock(leaseMutex);
    return leaseInUse();
}

void setDhcpLease(std::optional<DhcpLease> lease) {
    std::lock_guard lock(leaseMutex);
    leaseInUse() = std::move(lease);
}

bool dhcpHasLease() {
    std::lock_guard lock(leaseMutex);
    return leaseInUse().has_value();
}

int dhcpGetLeaseAddress(uint32_t& server) {
    const auto lease = dhcpLease();
    if (!lease)
        return -1;
    server = lease->server;
    return 0;
}

int dhcpValueSavingInNVM() {
    const auto lease = dhcpLease();
    if (!lease)
        return 0;
    CDataMgr& settings = *CDataMgr::getInstance();
    const auto firstOf = [](const std::vector<std::string>& addresses) {
        return addresses.empty() ? 0 : parseIPv4(addresses.front()).value_or(0);
    };
    settings.setValue_ulong(eDATA_NVIPADDDHCP, lease->network.address, SET_BY_DHCP_LEASE);
    settings.setValue_ulong(eDATA_NVNETMASKDHCP, lease->network.netmask, SET_BY_DHCP_LEASE);
    settings.setValue_ulong(eDATA_NVGIPADDDHCP, firstOf(lease->network.routers), SET_BY_DHCP_LEASE);
    settings.setValue_ulong(eDATA_NVDNSSRVRDHCP, firstOf(lease->network.nameServers), SET_BY_DHCP_LEASE);
    settings.setValue_str(eDATA_NVDOMAINDHCP, lease->network.domain, SET_BY_DHCP_LEASE);
    return 0;
}
