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

constexpr int RENEW = SIGUSR1;  // again before a server has answered: begins from the start

// Somebody's router may have lent the address, or a server before it had its options, and for days. One that has once
// led to a call server is good.
constexpr auto BEFORE_A_DOUBT = 1min;

// As the client counts it.
std::chrono::seconds durationOf(const DhcpLease& lease) {
    constexpr std::chrono::seconds UNLESS_NAMED{3600}, SHORTEST{16};
    return lease.times.lease.count() == 0 ? UNLESS_NAMED : std::max(lease.times.lease, SHORTEST);
}

bool hasTypedServers() {
    const auto areNamed = [](const std::string& servers) { return !serversIn(servers).isEmpty(); };
    return areNamed(setting<eDATA_NVMCIPADD>()) || areNamed(setting<eDATA_NVHTTPSRVR>()) ||
           areNamed(setting<eDATA_NVTLSSRVR>());
}

// A server that says nothing to the phone, on the network where one did, has lost its options. But where a technician
// types the servers, none may ever have had any but a forger's.
void keepOptions(NetLease& lease) {
    if (hasTypedServers())
        return;
    const NetLease last = lastLease();
    const bool isSameNetwork = ((lease.address ^ last.address) & lease.netmask) == 0;
    if (lease.siteOption.empty() && lease.vendorOption.empty() && isSameNetwork)
        lease.siteOption = last.siteOption;
}

std::vector<std::string> clientCommand(int siteOption) {
    std::vector<std::string> command{
        "udhcpc",
        "-f",     // as a child of the phone
        "-R",     // gives the address back when it ends
        "-a500",  // listens so many milliseconds whether somebody else has the address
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

DhcpIPv4::DhcpIPv4(Deadline reuseDue) : m_siteOption(setting<eDATA_NVSSON>()), m_reuseDue(reuseDue) {
    m_client.emplace(clientCommand(m_siteOption));
}

DhcpIPv4::~DhcpIPv4() {
    m_client.reset();  // it needs the address to give it back
    unbind();
}

void DhcpIPv4::turn() {
    const DhcpProgram::News news = m_client->read();
    for (const std::string& line : news.logLines)
        if (line.find("address is in use") != line.npos)
            m_hasDeclined = true;
    for (const DhcpValues& report : news.reports)
        take(report);
    if (m_leaseEnd.passed())
        unbind();
    if (m_reuseDue.passed() && !m_lease)
        reuseLastAddress();
    if (m_confirmation.passed()) {
        m_confirmation = Deadline::never();
        m_client->signal(RENEW);
    }
    // The phone may not have noticed yet that a call server from before is out of its reach.
    const bool hadCallServer = std::exchange(m_hasCallServer, serviceState() >= ServiceState::DISCOVERED);
    if (m_hasCallServer && !hadCallServer)
        m_doubt = Deadline::never();
    if (m_doubt.passed() && !m_hasCallServer) {
        m_doubt = BEFORE_A_DOUBT;
        confirm();
    }
    m_client->keepRunning();
}

void DhcpIPv4::confirm() {
    constexpr auto PATIENCE = std::chrono::seconds(5);
    m_confirmation = m_lease ? Deadline::in(PATIENCE) : Deadline::never();
    m_client->signal(RENEW);
}

void DhcpIPv4::describe(NetLease& lease) const {
    if (m_lease)
        lease = *m_lease;
}

// The client also forgets a lease because it was told to begin from the start. But while no server answers, the address
// is the phone's until the lease ends: the link may have been down for a moment only.
void DhcpIPv4::take(const DhcpValues& report) {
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
        m_doubt = BEFORE_A_DOUBT;
    }
    m_lease = offered->network;
    m_reuseDue = Deadline::never();
    m_leaseEnd = Deadline::in(durationOf(*offered));
    setDhcpLease(offered);
    m_hasDeclined = false;
    m_confirmation = Deadline::never();
}

// The client goes on asking, and the first answer counts.
void DhcpIPv4::reuseLastAddress() {
    constexpr auto BETWEEN_ATTEMPTS = std::chrono::seconds(30);
    m_reuseDue = Deadline::in(BETWEEN_ATTEMPTS);
    const NetLease last = lastLease();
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
    m_leaseEnd = m_doubt = Deadline::never();
    setDhcpLease(std::nullopt);
    m_confirmation = Deadline::never();
    clearIPv4Address();
}
