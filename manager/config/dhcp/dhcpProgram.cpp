#include "manager/config/dhcp/dhcpProgram.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstring>
#include <filesystem>
#include <sstream>

#include "core/log/eventLog.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/host/restart.h"

namespace {

// The script prints its environment: NAME=VALUE, each terminated by a NUL byte, which no value can contain. A second
// NUL byte ends the report.
constexpr char SCRIPT[] = R"(#!/bin/sh
env -0
printf 'event=%s\0\0' "$1"
)";
constexpr std::string_view END_OF_REPORT{"\0\0", 2};

DhcpValues valuesOf(const std::string& report) {
    DhcpValues values;
    std::istringstream records(report);
    for (std::string record; std::getline(records, record, '\0');)
        if (const size_t equals = record.find('='); equals != record.npos)
            values[record.substr(0, equals)] = record.substr(equals + 1);
    return values;
}

}  // namespace

DhcpProgram::Pipe::Pipe() {
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0)
        return;
    m_readEnd = Descriptor(ends[0]);
    m_writeEnd = Descriptor(ends[1]);
    fcntl(m_readEnd.get(), F_SETFL, O_NONBLOCK);
}

std::vector<std::string> DhcpProgram::Pipe::readRecords(std::string_view terminator) {
    constexpr size_t MAX_BATCH = 256 << 10;
    char part[4096];
    for (ssize_t length; m_unread.size() < MAX_BATCH && (length = ::read(m_readEnd.get(), part, sizeof part)) > 0;)
        m_unread.append(part, length);
    std::vector<std::string> records;
    for (size_t at; (at = m_unread.find(terminator)) != m_unread.npos; m_unread.erase(0, at + terminator.size()))
        records.push_back(m_unread.substr(0, at));
    if (m_unread.size() >= MAX_BATCH)  // a record without a terminator
        m_unread.clear();
    return records;
}

std::string DhcpProgram::writeScriptFor(const std::string& program) {
    const MachinePath path = phonePath("/run/" + program + ".script");
    std::error_code error;
    if (atomicWrite(path, SCRIPT))
        std::filesystem::permissions(path, std::filesystem::perms::owner_all, error);
    if (access(path.c_str(), X_OK) != 0)
        logFailure("No DHCP: %s cannot be written or run: %s", path.c_str(), std::strerror(errno));
    return path;
}

DhcpProgram::DhcpProgram(std::vector<std::string> command) : m_command(std::move(command)) {
    start();
}

DhcpProgram::~DhcpProgram() {
    watchdog_send_message(WATCHDOG_DHCP_STOPS);
}

void DhcpProgram::start() {
    m_program = ChildProgram(m_command, m_reports.writeEnd(), m_log.writeEnd());
    m_nextStart = Deadline::never();
    watchdog_send_message(WATCHDOG_DHCP_STARTED);
}

DhcpProgram::Output DhcpProgram::read() {
    Output output;
    for (const std::string& report : m_reports.readRecords(END_OF_REPORT)) {
        output.reports.push_back(valuesOf(report));
        m_endIsLogged = false;
    }
    output.logLines = m_log.readRecords("\n");
    if (!output.logLines.empty())
        m_lastLogLine = output.logLines.back();
    return output;
}

void DhcpProgram::keepRunning() {
    constexpr auto RESTART_DELAY = std::chrono::seconds(10);
    if (isRunning())
        return;
    if (m_nextStart.isNever()) {  // leaves `read` time for the last lines of the program
        m_nextStart = Deadline::in(RESTART_DELAY);
    } else if (m_nextStart.passed()) {
        start();
    } else if (!m_endIsLogged) {
        m_endIsLogged = true;
        logFailure("The DHCP client %s does not run: %s", m_command.front().c_str(), m_lastLogLine.c_str());
    }
}
