#include "manager/config/dhcp/dhcpClient.h"

#include <fcntl.h>
#include <signal.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <fstream>

#include "core/eventLog.h"
#include "platform/network/socket.h"
#include "platform/phonePath.h"
#include "platform/taskLib.h"

namespace {

// The client program runs it at each event. NAME=VALUE records end with a zero byte, and a report with an empty one.
constexpr char SCRIPT[] = R"(#!/bin/sh
env -0
printf 'event=%s\0\0' "$1"
)";
constexpr std::string_view END_OF_REPORT{"\0\0", 2};

std::string writeScript() {
    const std::string path = phonePath("/run/dhcpEvent");
    std::ofstream(path, std::ios::trunc) << SCRIPT;
    std::error_code error;
    std::filesystem::permissions(path, std::filesystem::perms::owner_all, error);
    if (error)
        logEventf(3, error.value(), "No DHCP: %s: %s", path.c_str(), error.message().c_str());
    return path;
}

DhcpValues valuesOf(std::string_view report) {
    DhcpValues values;
    while (!report.empty()) {
        const std::string_view record = report.substr(0, report.find('\0'));
        report.remove_prefix(std::min(record.size() + 1, report.size()));
        if (const size_t equals = record.find('='); equals != record.npos)
            values[std::string(record.substr(0, equals))] = record.substr(equals + 1);
    }
    return values;
}

}  // namespace

DhcpClient::DhcpClient(const std::string& interface, const std::string& hostName, int siteOption)
    : m_siteOption(siteOption) {
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0)
        return;
    m_reports = Descriptor(ends[0]);
    fcntl(m_reports.get(), F_SETFL, O_NONBLOCK);
    const Descriptor output(ends[1]);
    const std::vector<std::string> command{"udhcpc",
                                           "-f",
                                           "-R",
                                           "-a500",
                                           "-t3",
                                           "-T2",
                                           "-A5",
                                           "-i" + interface,
                                           "-s" + writeScript(),
                                           "-O43",
                                           "-O" + std::to_string(siteOption),
                                           "-xhostname:" + hostName};
    m_program = ChildProgram(command, output.get());
}

std::optional<DhcpEvent> DhcpClient::next(int ticks) {
    for (;;) {
        for (size_t end; (end = m_unread.find(END_OF_REPORT)) != m_unread.npos;) {
            const DhcpValues values = valuesOf(std::string_view(m_unread).substr(0, end));
            m_unread.erase(0, end + END_OF_REPORT.size());
            if (const auto event = take(values))
                return event;
        }
        char part[4096];
        if (waitReadable(m_reports.get(), ticks) != 1)
            return std::nullopt;
        const ssize_t length = read(m_reports.get(), part, sizeof part);
        if (length <= 0)  // the program has ended
            return std::nullopt;
        m_unread.append(part, length);
    }
}

std::optional<DhcpEvent> DhcpClient::take(const DhcpValues& values) {
    const auto event = values.find("event");
    if (event == values.end())
        return std::nullopt;
    if (event->second == "bound" || event->second == "renew") {
        if (auto lease = readDhcpLease(values, m_siteOption)) {
            m_lease = std::move(lease);
            return DhcpEvent::Bound;
        }
        logEvent("The DHCP server offers an address that the phone cannot have", 3, 0);
        return std::nullopt;
    }
    if (event->second == "deconfig" && m_lease) {
        m_lease.reset();
        return DhcpEvent::Unbound;
    }
    return std::nullopt;
}

void DhcpClient::renew() {
    m_program.signal(SIGUSR1);
}
