#include "manager/config/dhcp/dhcpV6Lease.h"

#include <charconv>
#include <cstdio>
#include <sstream>

#include "core/net/ipv6Address.h"
#include "manager/config/dhcp/sharedLease.h"
#include "platform/files/phonePath.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/octets/octetReader.h"

namespace {

// Returns an empty string unless the text is an address that a single device can have.
std::string hostAddress(const std::string& text) {
    constexpr uint8_t MULTICAST = 0xff;
    const auto address = parseIPv6(text);
    if (!address || address->front() == 0 || address->front() == MULTICAST)
        return {};
    return ipv6Text(*address);
}

std::vector<std::string> addressesOf(const std::string& text) {
    std::vector<std::string> addresses;
    std::istringstream words(text);
    for (std::string word; words >> word;)
        if (const std::string address = hostAddress(word); !address.empty())
            addresses.push_back(address);
    return addresses;
}

// Returns the first name in a list like "office.example. example.".
std::string firstDomain(const std::string& list) {
    std::string domain = list.substr(0, list.find(' '));
    if (domain.ends_with('.'))
        domain.pop_back();
    return hostTextOf(domain);
}

// Decodes a text like "0:1f:a", up to the first invalid digit.
std::vector<uint8_t> bytesOf(const std::string& text) {
    std::vector<uint8_t> bytes;
    std::istringstream numbers(text);
    for (std::string digits; std::getline(numbers, digits, ':');) {
        uint8_t byte = 0;
        const char* const end = digits.data() + digits.size();
        if (const auto read = std::from_chars(digits.data(), end, byte, 16); read.ec != std::errc() || read.ptr != end)
            break;
        bytes.push_back(byte);
    }
    return bytes;
}

// The option consists of the enterprise number and suboptions, each with a number, a length and a value.
std::string vendorText(std::span<const uint8_t> option, int wanted) {
    constexpr size_t ENTERPRISE_NUMBER_BYTES = 4;
    OctetReader reader(option);
    reader.skip(ENTERPRISE_NUMBER_BYTES);
    while (!reader.atEnd()) {
        const int number = reader.u16();
        const OctetView value = reader.take(reader.u16());
        if (number == wanted && !reader.failed())
            return optionText(value);
    }
    return {};
}

SharedLease<DhcpV6Lease>& leaseInUse() {
    static NeverDestroyed<SharedLease<DhcpV6Lease>> lease;
    return *lease;
}

}  // namespace

DhcpV6Lease readDhcpV6Lease(const DhcpValues& values, int siteOption) {
    return {.address = hostAddress(valueOf(values, "new_ip6_address")),
            .nameServers = addressesOf(valueOf(values, "new_dhcp6_name_servers")),
            .domain = firstDomain(valueOf(values, "new_dhcp6_domain_search")),
            .vendorOption = vendorText(bytesOf(valueOf(values, "new_dhcp6_vendor_bytes")), siteOption),
            .server = hostAddress(valueOf(values, "server")),
            .times = LeaseTimes::of(secondsOf(values, "new_preferred_life"), secondsOf(values, "new_renew"),
                                    secondsOf(values, "new_rebind")),
            .valid = secondsOf(values, "new_max_life")};
}

std::optional<DhcpV6Lease> dhcpV6Lease() {
    return leaseInUse().get();
}

void setDhcpV6Lease(std::optional<DhcpV6Lease> lease) {
    leaseInUse().set(std::move(lease));
}

bool dhcpV6HasLease() {
    return dhcpV6Lease().has_value();
}

int dhcpV6GetServerAddress(std::string& server) {
    server = leaseInUse().getOrEmpty().server;
    return server.empty() ? -1 : 0;
}

std::string dhcpV6GetVendorOption() {
    return leaseInUse().getOrEmpty().vendorOption;
}

uint32_t dhcpV6ValidTime() {
    return leaseInUse().getOrEmpty().valid.count();
}

uint32_t dhcpV6LeaseTime() {
    return leaseInUse().getOrEmpty().times.lease.count();
}

uint32_t dhcpV6RenewTime() {
    return leaseInUse().getOrEmpty().times.renew.count();
}

uint32_t dhcpV6RebindTime() {
    return leaseInUse().getOrEmpty().times.rebind.count();
}

uint32_t dhcpV6LeaseRemaining() {
    return leaseInUse().secondsUntil(&LeaseTimes::lease);
}

uint32_t dhcpV6RenewRemaining() {
    return leaseInUse().secondsUntil(&LeaseTimes::renew);
}

MachinePath dhcpV6LeaseFile() {
    return phonePath("/run/dhclient6.leases");
}

void dhcpV6RemoveLeases() {
    std::remove(dhcpV6LeaseFile().c_str());
}
