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

// Makes the client renew its lease. If the client gets this signal again before a server has answered, it requests a
// new lease.
constexpr int RENEW = SIGUSR1;

// A lease that does not lead to a call server may be wrong: a home router may have answered, or the DHCP server before
// its options were configured. Such leases can last for days, so the phone asks again after this time.
constexpr auto CALL_SERVER_TIMEOUT = 1min;

// The client program calculates the lease time in the same way.
std::chrono::seconds durationOf(const DhcpLease& lease) {
    constexpr std::chrono::seconds DEFAULT_TIME{3600}, MIN_TIME{16};
    return lease.times.lease.count() == 0 ? DEFAULT_TIME : std::max(lease.times.lease, MIN_TIME);
}

bool hasManualServers() {
    const auto areSet = [](const std::string& servers) { return !parseServerList(servers).isEmpty(); };
    return areSet(setting<eDATA_NVMCIPADD>()) || areSet(setting<eDATA_NVHTTPSRVR>()) ||
           areSet(setting<eDATA_NVTLSSRVR>());
}

// If the DHCP server has sent options in the same network before, but now sends none, it has probably lost its
// configuration. The phone then uses the saved options, unless a technician has entered the servers: in that case the
// DHCP server may never have had options, and the saved ones may come from an attacker.
void restoreMissingOptions(NetLease& lease) {
    if (hasManualServers())
        return;
    const NetLease last = savedLease();
    const bool isSameNetwork = ((lease.address ^ last.address) & lease.netmask) == 0;
    if (lease.siteOption.empty() && lease.vendorOption.empty() && isSameNetwork)
        lease.siteOption = last.siteOption;
}

std::vector<std::string> clientCommand(int siteOption) {
    std::vector<std::string> command{
        "udhcpc",
        "-f",     // stays in the foreground, as a child process
        "-R",     // releases the address when it ends
        "-a500",  // before it uses an address, probes 500 ms for another device with this address
        "-t3",    // sends three requests,
        "-T2",    // two seconds apart,
        "-A5",    // then pauses for five seconds
        "-i" + networkInterfaceName(),
        "-s" + DhcpProgram::writeScriptFor("udhcpc"),
        "-O" + std::to_string(DHCP_VENDOR_OPTION),
        "-O" + std::to_string(siteOption),
        "-xhostname:" + phoneHostName(),
    };
    if (const uint32_t previous = setting<eDATA_NVIPADDDHCP>())
        command.push_back("-r" + ipv4Text(previous));
    return command;
}

}  // namespace

DhcpIPv4::DhcpIPv4(Deadline reuseTime) : m_siteOption(setting<eDATA_NVSSON>()), m_reuseTime(reuseTime) {
    m_client.emplace(clientCommand(m_siteOption));
}

DhcpIPv4::~DhcpIPv4() {
    m_client.reset();  // first, since the client program needs the address to release it
    unbind();
}

void DhcpIPv4::update() {
    const DhcpProgram::Output output = m_client->read();
    for (const std::string& line : output.logLines)
        if (line.find("address is in use") != line.npos)
            m_hasDeclined = true;
    for (const DhcpValues& report : output.reports)
        handle(report);
    if (m_leaseExpiry.passed())
        unbind();
    if (m_reuseTime.passed() && !m_lease)
        reuseLastAddress();
    if (m_confirmationDeadline.passed()) {
        m_confirmationDeadline = Deadline::never();
        m_client->signal(RENEW);
    }
    // Only a call server that is found from now on confirms the lease. The phone may not have noticed yet that it has
    // lost an earlier one.
    const bool hadCallServer = std::exchange(m_hasCallServer, serviceState() >= ServiceState::DISCOVERED);
    if (m_hasCallServer && !hadCallServer)
        m_callServerDeadline = Deadline::never();
    if (m_callServerDeadline.passed() && !m_hasCallServer) {
        m_callServerDeadline = CALL_SERVER_TIMEOUT;
        confirm();
    }
    m_client->keepRunning();
}

void DhcpIPv4::confirm() {
    constexpr auto TIMEOUT = std::chrono::seconds(5);
    m_confirmationDeadline = m_lease ? Deadline::in(TIMEOUT) : Deadline::never();
    m_client->signal(RENEW);
}

void DhcpIPv4::addTo(NetLease& lease) const {
    if (m_lease)
        lease = *m_lease;
}

// The client also reports the loss of its lease when the phone has told it to request a new one. That event is ignored:
// while no server answers, the phone may keep its address until the lease expires.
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
    restoreMissingOptions(offered->network);
    if (m_lease != offered->network) {
        if (!useIPv4Address(offered->network))
            return unbind();
        m_callServerDeadline = CALL_SERVER_TIMEOUT;
    }
    m_lease = offered->network;
    m_reuseTime = Deadline::never();
    m_leaseExpiry = Deadline::in(durationOf(*offered));
    setDhcpLease(offered);
    m_hasDeclined = false;
    m_confirmationDeadline = Deadline::never();
}

// The client program keeps requesting a lease, which then replaces the reused address.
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
    m_leaseExpiry = m_callServerDeadline = Deadline::never();
    setDhcpLease(std::nullopt);
    m_confirmationDeadline = Deadline::never();
    clearIPv4Address();
}
