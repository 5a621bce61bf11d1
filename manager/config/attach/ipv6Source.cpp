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

// Declares the vendor option as plain bytes. Otherwise the client program would take it apart and drop the unknown
// parts.
constexpr char CLIENT_SETTINGS[] = R"(option dhcp6.vendor-bytes code 17 = string;
request dhcp6.name-servers, dhcp6.domain-search, dhcp6.vendor-bytes;
)";

constexpr char ASK_FOR_ADDRESS[] = "-N", ASK_FOR_INFORMATION[] = "-S", RETURN_ADDRESS[] = "-r";

std::vector<std::string> clientCommand(const char* job) {
    const MachinePath settings = phonePath("/run/dhclient6.conf");
    if (!atomicWrite(settings, CLIENT_SETTINGS))
        logFailure("No DHCPv6: %s cannot be written", settings.c_str());
    // clang-format off
    return {"dhclient", "-6", job,
            "-d", "--no-pid",  // as a child of the phone
            "-D", "LL",        // identifies itself by its hardware address, which is the same after every start
            "-cf", settings, "-lf", dhcpV6LeaseFile(), "-sf", DhcpProgram::scriptFor("dhclient6"),
            networkInterfaceName()};
    // clang-format on
}

// Reads the server's address in a log line like "RCV: Reply message on eth0 from fe80::1.". The client program reports
// it nowhere else.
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

// The address with the highest rank becomes the phone's. Global addresses rank before unique local ones, and all others
// are 0. But while a phone is in service, the address in use ranks first: any computer may announce further networks.
int rankOf(const OwnIPv6Address& own, bool isInUse) {
    const bool isGlobal = (own.address[0] & 0xe0) == 0x20, isUniqueLocal = (own.address[0] & 0xfe) == 0xfc;
    const bool stays = isInUse && !own.isDeprecated && bootStatusScreenRemoved;
    return isGlobal || isUniqueLocal ? 1 + 8 * stays + 4 * isGlobal + 2 * !own.isDeprecated + isInUse : 0;
}

}  // namespace

void addIPv6Addresses(const std::string& interface, const std::string& givenAddress, const std::string& addressInUse,
                      NetLease& lease) {
    int bestRank = 0;
    for (const OwnIPv6Address& own : ownIPv6Addresses(interface)) {
        if (own.state != OwnIPv6Address::USABLE)
            continue;
        const std::string text = ipv6Text(own.address);
        const int rank = givenAddress.empty() ? rankOf(own, text == addressInUse) : text == givenAddress;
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
    returnAddress();
    setLease(std::nullopt);
    allowIPv6(networkInterfaceName(), false);
}

// Switches IPv6 off and on, so that the kernel forgets the former network and asks the routers again.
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
    m_askedFor = Dhcp6Offer::nothing;
    setLease(std::nullopt);
    start();
}

void IPv6Source::update() {
    updateRouters();
    if (m_client)
        listenToClient();
    NetLease present;
    addAddressesTo(present);
    if (!present.address6.empty())
        m_addressInUse = present.address6;
}

void IPv6Source::updateRouters() {
    Dhcp6Offer offer = announcedDhcp6Offer(networkInterfaceName());
    if (offer == Dhcp6Offer::address && !m_staticAddress.empty())
        offer = Dhcp6Offer::information;
    // The phone keeps its lease even when the router no longer announces the server.
    if (offer <= m_askedFor && !m_informationEnds.passed())
        return;
    m_askedFor = std::max(offer, m_askedFor);
    m_informationEnds = Deadline::never();
    m_client.reset();
    if (m_askedFor != Dhcp6Offer::nothing)
        m_client.emplace(clientCommand(m_askedFor == Dhcp6Offer::address ? ASK_FOR_ADDRESS : ASK_FOR_INFORMATION));
}

void IPv6Source::listenToClient() {
    constexpr auto LIFE_OF_INFORMATION = std::chrono::hours(24);
    const DhcpProgram::Output output = m_client->read();
    for (const std::string& line : output.logLines)
        m_server = senderOfReply(line).value_or(m_server);
    for (const DhcpValues& report : output.reports)
        handle(report);
    if (m_askedFor == Dhcp6Offer::information && m_lease) {  // this has no lease to renew
        m_client.reset();
        m_informationEnds = Deadline::in(LIFE_OF_INFORMATION);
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
    const std::string former = m_lease ? m_lease->address : "", next = lease ? lease->address : "";
    if (former != next && !former.empty())
        removeInterfaceIPv6(former);
    if (former != next && !next.empty() && addInterfaceIPv6(next) != 0)
        logFailure("The address %s cannot be used: %s", next.c_str(), std::strerror(errno));
    m_lease = std::move(lease);
    setDhcpV6Lease(m_lease);
}

// Starts the client program once more for this. It tells the server and ends without waiting for an answer; on a busy
// phone that takes seconds. The task may already be asked to end, and taskDelay would then return at once.
void IPv6Source::returnAddress() {
    if (m_lease && !m_lease->address.empty()) {
        ChildProgram client(clientCommand(RETURN_ADDRESS));
        for (const Deadline deadline = Deadline::in(std::chrono::seconds(10));
             client.isRunning() && !deadline.passed();)
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
    dhcpV6RemoveLeases();
}

std::string IPv6Source::givenAddress() const {
    return m_staticAddress.empty() && m_lease ? m_lease->address : m_staticAddress;
}

void IPv6Source::addAddressesTo(NetLease& lease) const {
    addIPv6Addresses(networkInterfaceName(), givenAddress(), m_addressInUse, lease);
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
                               [](const OwnIPv6Address& own) { return own.state == OwnIPv6Address::TAKEN; });
}
