#include "manager/config/attach/dhcpIPv4.h"

#include <algorithm>
#include <csignal>
#include <utility>

#include "core/log/eventLog.h"
#include "core/net/ipv6Address.h"
#include "manager/config/attach/leaseSettings.h"
#include "manager/config/dhcp/dhcpLease.h"
#include "manager/config/link/phoneHostName.h"
#include "manager/data/serverList.h"
#include "manager/data/serviceState.h"
#include "manager/data/setting.h"
#include "manager/data/store/settingText.h"
#include "platform/network/addressProbe.h"
#include "platform/network/interface.h"

namespace {

// Makes the client renew its lease. If it gets this once more before a server has answered, it asks for a new lease.
constexpr int RENEW = SIGUSR1;

// A lease that does not lead to a call server may be wrong: somebody's home router may have answered, or the DHCP
// server before it had its options. Such leases can last for days, so the phone asks anew after this time.
constexpr auto BEFORE_A_DOUBT = 1min;

// The client program counts the time of a lease in the same way.
std::chrono::seconds durationOf(const DhcpLease& lease) {
    constexpr std::chrono::seconds UNLESS_NAMED{3600}, MIN_TIME{16};
    return lease.times.lease.count() == 0 ? UNLESS_NAMED : std::max(lease.times.lease, MIN_TIME);
}

bool hasTypedServers() {
    const auto areNamed = [](const std::string& servers) { return !serversIn(servers).isEmpty(); };
    return areNamed(setting<eDATA_NVMCIPADD>()) || areNamed(setting<eDATA_NVHTTPSRVR>()) ||
           areNamed(setting<eDATA_NVTLSSRVR>());
}

// If a DHCP server of the same network has sent options before, but now sends none, it has lost them: the phone uses
// the saved ones. Not if a technician has typed the servers: then the DHCP server may never have had options, and the
// saved ones may come from a forger.
void keepOptions(NetLease& lease) {
    if (hasTypedServers())
        return;
    const NetLease last = savedLease();
    const bool isSameNetwork = ((lease.address ^ last.address) & lease.netmask) == 0;
    if (lease.siteOption.empty() && lease.vendorOption.empty() && isSameNetwork)
        lease.siteOption = last.siteOption;
}

std::vector<std::string> clientCommand(int siteOption) {
    std::vector<std::string> command{
        "udhcpc",
        "-f",     // as a child of the phone
        "-R",     // gives the address back when it ends
        "-a500",  // before it takes an address, listens 500 ms for another device that has it
        "-t3",    // three questions,
        "-T2",    // two seconds apart,
        "-A5",    // then a pause of five
        "-i" + networkInterfaceName(),
        "-s" + DhcpProgram::scriptFor("udhcpc"),
        "-O" + std::to_string(DHCP_VENDOR_OPTION),
        "-O" + std::to_string(siteOption),
        "-xhostname:" + phoneHostName(),
    };
    if (const uint32_t former = setting<eDATA_NVIPADDDHCP>())
        command.push_back("-r" + ipv4Text(former));
    return command;
}

}  // namespace

DhcpIPv4::DhcpIPv4(Deadline reuseTime) : m_siteOption(setting<eDATA_NVSSON>()), m_reuseTime(reuseTime) {
    m_client.emplace(clientCommand(m_siteOption));
}

DhcpIPv4::~DhcpIPv4() {
    m_client.reset();  // first, because the client program needs the address to return it
    unbind();
}

void DhcpIPv4::update() {
    const DhcpProgram::Output output = m_client->read();
    for (const std::string& line : output.logLines)
        if (line.find("address is in use") != line.npos)
            m_hasDeclined = true;
    for (const DhcpValues& report : output.reports)
        handle(report);
    if (m_leaseEnd.passed())
        unbind();
    if (m_reuseTime.passed() && !m_lease)
        reuseLastAddress();
    if (m_confirmationEnd.passed()) {
        m_confirmationEnd = Deadline::never();
        m_client->signal(RENEW);
    }
    // Only a call server that is found now proves the lease. The phone may not have noticed yet that it has lost an
    // earlier one.
    const bool hadCallServer = std::exchange(m_hasCallServer, serviceState() >= ServiceState::DISCOVERED);
    if (m_hasCallServer && !hadCallServer)
        m_doubtTime = Deadline::never();
    if (m_doubtTime.passed() && !m_hasCallServer) {
        m_doubtTime = BEFORE_A_DOUBT;
        confirm();
    }
    m_client->keepRunning();
}

void DhcpIPv4::confirm() {
    constexpr auto TIMEOUT = std::chrono::seconds(5);
    m_confirmationEnd = m_lease ? Deadline::in(TIMEOUT) : Deadline::never();
    m_client->signal(RENEW);
}

void DhcpIPv4::addTo(NetLease& lease) const {
    if (m_lease)
        lease = *m_lease;
}

// The client also reports that it gives up a lease when the phone has told it to ask anew. That is ignored: while no
// server answers, the phone may keep its address until the lease ends.
void DhcpIPv4::handle(const DhcpValues& report) {
    const std::string event = valueOf(report, "event");
    if (event == "bound" || event == "renew")
        bind(report);
    else if (event == "nak")
        unbind();
}

void DhcpIPv4::bind(const DhcpValues& report) {
    auto offered = readDhcpLease(report, m_siteOption);
    if (!offered) {
        logFailure("The DHCP server offers an address that the phone cannot have");
        return unbind();
    }
    if (offered->network.domain != valueOf(report, "domain"))
        logWarning("The DHCP server names a domain that is none");
    keepOptions(offered->network);
    if (m_lease != offered->network) {
        if (!useIPv4Address(offered->network))
            return unbind();
        m_doubtTime = BEFORE_A_DOUBT;
    }
    m_lease = offered->network;
    m_reuseTime = Deadline::never();
    m_leaseEnd = Deadline::in(durationOf(*offered));
    setDhcpLease(offered);
    m_hasDeclined = false;
    m_confirmationEnd = Deadline::never();
}

// Meanwhile the client goes on asking, and a server's answer replaces this address.
void DhcpIPv4::reuseLastAddress() {
    constexpr auto RETRY_INTERVAL = std::chrono::seconds(30);
    m_reuseTime = Deadline::in(RETRY_INTERVAL);
    const NetLease last = savedLease();
    if (last.address == 0)
        return;
    if (addressIsTaken(networkInterfaceName(), last.address))
        return logWarning("No DHCP server answers the phone, and somebody else has its last address");
    if (!useIPv4Address(last))
        return;
    logWarning("No DHCP server answers: the phone goes on with its last address, %s", ipv4Text(last.address).c_str());
    m_lease = last;
}

void DhcpIPv4::unbind() {
    m_lease.reset();
    m_leaseEnd = m_doubtTime = Deadline::never();
    setDhcpLease(std::nullopt);
    m_confirmationEnd = Deadline::never();
    clearIPv4Address();
}
