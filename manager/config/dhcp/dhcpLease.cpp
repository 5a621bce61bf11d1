#include "manager/config/dhcp/dhcpLease.h"

#include <charconv>
#include <sstream>

#include "core/net/ipv6Address.h"
#include "core/net/netmask.h"
#include "manager/config/dhcp/sharedLease.h"
#include "manager/config/link/phoneHostName.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/octets/octetReader.h"

namespace {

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

// The client program reports "bad" in place of a name that it rejects.
std::string nameOf(const DhcpValues& values, const std::string& name) {
    const std::string text = valueOf(values, name);
    return text == "bad" ? std::string() : hostTextOf(text);
}

// Decodes the hexadecimal digits of an option, up to the first invalid one.
std::vector<uint8_t> bytesOfOption(const DhcpValues& values, int option) {
    const std::string digits = valueOf(values, "opt" + std::to_string(option));
    std::vector<uint8_t> bytes;
    for (size_t at = 0; at + 1 < digits.size(); at += 2) {
        uint8_t byte = 0;
        const char* const end = digits.data() + at + 2;
        if (std::from_chars(digits.data() + at, end, byte, 16).ptr != end)
            break;
        bytes.push_back(byte);
    }
    return bytes;
}

std::chrono::seconds secondsOfOption(const DhcpValues& values, int option) {
    const std::vector<uint8_t> bytes = bytesOfOption(values, option);
    if (bytes.size() != 4)
        return {};
    return std::chrono::seconds(OctetReader(bytes).u32());
}

LeaseTimes timesOf(const DhcpValues& values) {
    constexpr int RENEWAL_TIME = 58, REBINDING_TIME = 59;
    return LeaseTimes::of(secondsOf(values, "lease"), secondsOfOption(values, RENEWAL_TIME),
                          secondsOfOption(values, REBINDING_TIME));
}

// Returns false for addresses that no single device can have: "this network", the loopback, multicast, and the first
// and the last address of a subnet.
bool isHostAddress(uint32_t address, uint32_t netmask) {
    const uint32_t firstOctet = address >> 24;
    return firstOctet != 0 && firstOctet != 127 && firstOctet < 224 && flagsPartialMask(address, netmask) == 1;
}

SharedLease<DhcpLease>& leaseInUse() {
    static NeverDestroyed<SharedLease<DhcpLease>> lease;
    return *lease;
}

}  // namespace

uint32_t netmaskFor(uint32_t address, uint32_t given) {
    if (given != 0 && netmaskCheck(given) == 0)
        return given;
    return address < 0x80000000 ? 0xff000000 : address < 0xc0000000 ? 0xffff0000 : 0xffffff00;
}

std::optional<DhcpLease> readDhcpLease(const DhcpValues& values, int siteOption) {
    const uint32_t address = addressOf(values, "ip");
    const uint32_t netmask = netmaskFor(address, addressOf(values, "subnet"));
    if (!isHostAddress(address, netmask))
        return std::nullopt;
    return DhcpLease{.network = {.address = address,
                                 .netmask = netmask,
                                 .routers = addressesOf(values, "router"),
                                 .nameServers = addressesOf(values, "dns"),
                                 .domain = nameOf(values, "domain"),
                                 .siteOption = optionText(bytesOfOption(values, siteOption)),
                                 .vendorOption = optionText(bytesOfOption(values, DHCP_VENDOR_OPTION))},
                     .server = addressOf(values, "serverid"),
                     .hostName = nameOf(values, "hostname"),
                     .times = timesOf(values)};
}

std::optional<DhcpLease> dhcpLease() {
    return leaseInUse().get();
}

void setDhcpLease(std::optional<DhcpLease> lease) {
    leaseInUse().set(std::move(lease));
}

bool dhcpHasLease() {
    return dhcpLease().has_value();
}

int dhcpGetLeaseAddress(uint32_t& server) {
    const auto lease = dhcpLease();
    if (!lease)
        return -1;
    server = lease->server;
    return 0;
}

uint32_t dhcpLeaseAddressValue() {
    return leaseInUse().getOrEmpty().network.address;
}

std::string dhcpGetSiteOption() {
    return leaseInUse().getOrEmpty().network.siteOption;
}

std::string dhcpGetHostName() {
    const std::string given = leaseInUse().getOrEmpty().hostName;
    return given.empty() ? phoneHostName() : given;
}

uint32_t dhcpLeaseTime() {
    return leaseInUse().getOrEmpty().times.lease.count();
}

uint32_t dhcpRenewTime() {
    return leaseInUse().getOrEmpty().times.renew.count();
}

uint32_t dhcpRebindTime() {
    return leaseInUse().getOrEmpty().times.rebind.count();
}

uint32_t dhcpLeaseRemaining() {
    return leaseInUse().secondsUntil(&LeaseTimes::lease);
}

uint32_t dhcpRenewRemaining() {
    return leaseInUse().secondsUntil(&LeaseTimes::renew);
}

uint32_t dhcpRebindRemaining() {
    return leaseInUse().secondsUntil(&LeaseTimes::rebind);
}
