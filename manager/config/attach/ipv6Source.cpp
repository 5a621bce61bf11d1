#include "manager/config/attach/ipv6Source.h"

#include <algorithm>
#include <cstring>
#include <thread>

#include "core/log/eventLog.h"
#include "core/net/ipv6Address.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/setting.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/network/interface.h"
#include "platform/network/link.h"

namespace {

// Declares the vendor option as plain bytes. Otherwise the client program would parse it and drop unknown suboptions.
constexpr char CLIENT_SETTINGS[] = R"(option dhcp6.vendor-bytes code 17 = string;
request dhcp6.name-servers, dhcp6.domain-search, dhcp6.vendor-bytes;
)";

constexpr char REQUEST_ADDRESS[] = "-N", REQUEST_INFORMATION[] = "-S", RELEASE_ADDRESS[] = "-r";

std::vector<std::string> clientCommand(const char* mode) {
    const MachinePath settings = phonePath("/run/dhclient6.conf");
    if (!atomicWrite(settings, CLIENT_SETTINGS))
        logFailure("No DHCPv6: %s cannot be written", settings.c_str());
    // clang-format off
    return {"dhclient", "-6", mode,
            "-d", "--no-pid",  // stays in the foreground, as a child process
            // DUID-LL: the client's identifier is its hardware address, so it is the same after every start.
            "-D", "LL",
            "-cf", settings, "-lf", dhcpV6LeaseFile(), "-sf", DhcpProgram::writeScriptFor("dhclient6"),
            networkInterfaceName()};
    // clang-format on
}

// Reads the server's address from a log line like "RCV: Reply message on eth0 from fe80::1.". The client program does
// not report it otherwise.
std::optional<std::string> senderOfReply(const std::string& line) {
    if (!line.starts_with("RCV: Reply message on ") || !line.ends_with('.'))
        return std::nullopt;
    const size_t start = line.rfind(' ') + 1;
    return line.substr(start, line.size() - 1 - start);
}

std::string addressOfSettings() {
    const auto address = parseIPv6(setting<eDATA_NVIPADDV6STR>());
    return address && !is_ipv6_unspecified(*address) ? ipv6Text(*address) : std::string();
}

// The address with the highest rank becomes the phone's: a global address, or else a unique local one. All others have
// rank 0. But while a phone is in service, the address in use has the highest rank, since any computer can announce
// further networks.
int rankOf(const OwnIPv6Address& own, bool isInUse) {
    const bool isGlobal = (own.address[0] & 0xe0) == 0x20, isUniqueLocal = (own.address[0] & 0xfe) == 0xfc;
    const bool isKept = isInUse && !own.isDeprecated && bootStatusScreenRemoved;
    return isGlobal || isUniqueLocal ? 1 + 8 * isKept + 4 * isGlobal + 2 * !own.isDeprecated + isInUse : 0;
}

}  // namespace

void addIPv6Addresses(const std::string& interface, const std::string& assignedAddress, const std::string& addressInUse,
                      NetLease& lease) {
    int bestRank = 0;
    for (const OwnIPv6Address& own : ownIPv6Addresses(interface)) {
        if (own.state != OwnIPv6Address::USABLE)
            continue;
        const std::string text = ipv6Text(own.address);
        const int rank = assignedAddress.empty() ? rankOf(own, text == addressInUse) : text == assignedAddress;
        if (own.isLinkLocal)
            lease.linkLocal6 = text;
        if (rank <= bestRank)
            continue;
        bestRank = rank;
        lease.address6 = text;
        lease.prefixLength6 = own.prefixLength;
    }
    if (const auto router = defaultRouterIPv6(interface))
        lease.router6 = ipv6Text(*router);
}

IPv6Source::IPv6Source() : m_staticAddress(addressOfSettings()), m_siteOption(setting<eDATA_NVSSON>()) {
    start();
}

IPv6Source::~IPv6Source() {
    m_client.reset();
    releaseAddress();
    setLease(std::nullopt);
    allowIPv6(networkInterfaceName(), false);
}

// Switches IPv6 off and on, so that the kernel drops the addresses of the previous network and solicits the routers
// again.
void IPv6Source::start() {
    allowIPv6(networkInterfaceName(), false);
    if (!allowIPv6(networkInterfaceName(), true))
        logFailure("The kernel does not speak IPv6");
    else if (!setIPv6Policy(networkInterfaceName(),
                            {.pingReplies = setting<eDATA_NVPINGREPLYV6>(),
                             .followsRedirects = setting<eDATA_NVNDREDV6>() == 1,
                             .acceptsUnsolicitedAdvertisements = setting<eDATA_NVGRATNAV6>() == 1}))
        logWarning("The kernel does not take PINGREPLYV6, NDREDV6 or GRATNAV6");
    if (!m_staticAddress.empty() && addInterfaceIPv6(m_staticAddress) != 0)
        logFailure("The address %s cannot be used: %s", m_staticAddress.c_str(), std::strerror(errno));
}

void IPv6Source::handleRestoredLink() {
    m_client.reset();
    m_requested = Dhcp6Offer::nothing;
    setLease(std::nullopt);
    start();
}

void IPv6Source::update() {
    updateRouters();
    if (m_client)
        listenToClient();
    NetLease current;
    addAddressesTo(current);
    if (!current.address6.empty())
        m_addressInUse = current.address6;
}

void IPv6Source::updateRouters() {
    Dhcp6Offer offer = announcedDhcp6Offer(networkInterfaceName());
    if (offer == Dhcp6Offer::address && !m_staticAddress.empty())
        offer = Dhcp6Offer::information;
    // The phone keeps its lease even if the router no longer announces the server.
    if (offer <= m_requested && !m_informationExpiry.passed())
        return;
    m_requested = std::max(offer, m_requested);
    m_informationExpiry = Deadline::never();
    m_client.reset();
    if (m_requested != Dhcp6Offer::nothing)
        m_client.emplace(clientCommand(m_requested == Dhcp6Offer::address ? REQUEST_ADDRESS : REQUEST_INFORMATION));
}

void IPv6Source::listenToClient() {
    constexpr auto INFORMATION_LIFETIME = std::chrono::hours(24);
    const DhcpProgram::Output output = m_client->read();
    for (const std::string& line : output.logLines)
        m_server = senderOfReply(line).value_or(m_server);
    for (const DhcpValues& report : output.reports)
        handle(report);
    if (m_requested == Dhcp6Offer::information && m_lease) {  // without an address there is no lease to renew
        m_client.reset();
        m_informationExpiry = Deadline::in(INFORMATION_LIFETIME);
    } else {
        m_client->keepRunning();
    }
}

void IPv6Source::handle(DhcpValues report) {
    const std::string reason = valueOf(report, "reason");
    report["server"] = m_server;
    if (reason == "BOUND6" || reason == "RENEW6" || reason == "REBIND6")
        setLease(readDhcpV6Lease(report, m_siteOption));
    else if (reason == "EXPIRE6" && m_lease && valueOf(report, "old_ip6_address") == m_lease->address)
        setLease(std::nullopt);
}

void IPv6Source::setLease(std::optional<DhcpV6Lease> lease) {
    const std::string previous = m_lease ? m_lease->address : "", next = lease ? lease->address : "";
    if (previous != next && !previous.empty())
        removeInterfaceIPv6(previous);
    if (previous != next && !next.empty() && addInterfaceIPv6(next) != 0)
        logFailure("The address %s cannot be used: %s", next.c_str(), std::strerror(errno));
    m_lease = std::move(lease);
    setDhcpV6Lease(m_lease);
}

// Runs the client program again, which sends a Release and ends without waiting for the reply; on a busy phone that
// takes seconds. Does not use taskDelay, which would return immediately if the task has been told to stop.
void IPv6Source::releaseAddress() {
    if (m_lease && !m_lease->address.empty()) {
        ChildProgram client(clientCommand(RELEASE_ADDRESS));
        for (const Deadline deadline = Deadline::in(std::chrono::seconds(10));
             client.isRunning() && !deadline.passed();)
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
    dhcpV6RemoveLeases();
}

std::string IPv6Source::assignedAddress() const {
    return m_staticAddress.empty() && m_lease ? m_lease->address : m_staticAddress;
}

void IPv6Source::addAddressesTo(NetLease& lease) const {
    addIPv6Addresses(networkInterfaceName(), assignedAddress(), m_addressInUse, lease);
}

void IPv6Source::addTo(NetLease& lease) const {
    addAddressesTo(lease);
    if (!m_lease)
        return;
    std::ranges::copy(m_lease->nameServers, std::back_inserter(lease.nameServers));
    if (lease.domain.empty())
        lease.domain = m_lease->domain;
    lease.vendorOption6 = m_lease->vendorOption;
}

bool IPv6Source::hasConflict() const {
    return std::ranges::any_of(ownIPv6Addresses(networkInterfaceName()),
                               [](const OwnIPv6Address& own) { return own.state == OwnIPv6Address::DUPLICATE; });
}
