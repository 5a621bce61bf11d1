#include "manager/maint/snmp/snmpService.h"

#include <sys/socket.h>

#include <algorithm>
#include <cerrno>
#include <csignal>
#include <cstring>
#include <filesystem>

#include "core/log/eventLog.h"
#include "core/log/rateLimitedLog.h"
#include "core/net/hostLookup.h"
#include "core/net/ipv6Address.h"
#include "manager/config/dhcp/dhcpLease.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/maint/snmp/agentConfiguration.h"
#include "manager/maint/snmp/leaves.h"
#include "manager/ras/registration/rasDelegates.h"
#include "platform/files/atomicWrite.h"
#include "platform/host/host.h"
#include "platform/network/localSocket.h"
#include "platform/octets/octetReader.h"
#include "platform/programs/boardProgram.h"
#include "platform/programs/childProgram.h"
#include "platform/tasks/descriptorWait.h"
#include "platform/tasks/taskLib.h"

using namespace std::chrono_literals;

namespace {

int wakeQueue() {
    static const int queue = msgQCreate(1);
    return queue;
}

void wakeTask() {
    msgQSend(wakeQueue(), std::any(), NO_WAIT);
}

std::vector<uint32_t> managers() {
    std::vector<uint32_t> found;
    const CServerList& list = setting<eDATA_SNMPADD>();
    for (int position = 1; position <= list.count(); ++position) {
        const CServerList::Entry manager = list.getNth(position);
        std::string address;
        if (manager && manager->ip != 0)
            found.push_back(manager->ip);
        else if (manager && !manager->name.empty() && DNS_IssueRequest(manager->name, address) == AF_INET)
            found.push_back(parseIPv4(address).value_or(0));
        else if (manager && !manager->name.empty())
            logInfo("Unknown server name :: %s", manager->name.c_str());
    }
    std::erase(found, 0u);
    return found;
}

class Agent {
public:
    // Does nothing if nothing has changed, since it is called repeatedly while the name of a manager cannot be
    // resolved.
    void applySettings() {
        const SnmpAgentInfo info{.hostName = dhcpGetHostName(),
                                 .model = setting<eDATA_MODEL>(),
                                 .modulePath = boardProgram("lib_h323_MIB.so", "/VelorStatic/lib/MIB/"),
                                 .community = setting<eDATA_SNMPSTRING>(),
                                 .managers = managers()};
        const std::string configuration = agentConfiguration(info);
        const MachinePath file = phonePath("/VelorDir/nvdata/etc/snmpd.conf");
        const bool shouldRun = isCommunity(info.community) && !info.managers.empty();
        if (configuration == m_configuration && m_program.isRunning() == shouldRun && !addressHasChanged())
            return;
        if (!info.community.empty() && !isCommunity(info.community))
            logWarning("SNMP: the community cannot be used");
        if (configuration != m_configuration && !atomicWrite(file, configuration))
            return logFailure("SNMP: the configuration of the agent cannot be written");
        m_configuration = configuration;
        m_program.terminate();
        m_address = setting<eDATA_IPADD>();
        if (shouldRun)
            m_program = ChildProgram(command(file));
    }

    void restartIfNeeded() {
        if (m_program.id() == -1 || (m_program.isRunning() && !addressHasChanged()))
            return;
        static RateLimitedLog log;
        if (!m_program.isRunning())
            log.warn("SNMP: the agent has ended by itself, and is started again");
        applySettings();
    }

private:
    bool addressHasChanged() const { return m_address != setting<eDATA_IPADD>(); }  // for example by a VPN tunnel

    std::vector<std::string> command(const std::string& file) const {
        const std::string port = hostIsBoard() ? "161" : "1161";
        const MachinePath folder = phonePath("/run/snmp");
        std::error_code ignored;
        std::filesystem::create_directories(folder, ignored);
        return {"env",
                "MIBS=",
                "SNMP_PERSISTENT_DIR=" + folder,
                "PHONE_ROOT=" + phonePath("/"),
                "snmpd",
                "-f",
                "-LE",
                "3",
                "-C",
                "-c",
                file,
                "-I",
                "-smux",
                "udp:" + ipv4Text(m_address) + ":" + port};
    }

    std::string m_configuration;
    uint32_t m_address = 0;  // where the agent listens
    ChildProgram m_program;
};

// The server for the agent's requests. The agent opens a connection for each request. An idle connection is closed
// after a timeout, and does not block the others.
class RequestServer {
public:
    RequestServer() : m_listener(openLocalServer(phonePath("/run/snmpd_socket"), SOCK_STREAM)) {
        if (!m_listener)
            logFailure("SNMP: no socket for the agent: %s", std::strerror(errno));
    }

    std::vector<int> descriptors() const {
        std::vector<int> all{m_listener.get()};
        for (const Client& client : m_clients)
            all.push_back(client.connection.get());
        return all;
    }

    Deadline nextDeadline() const { return m_clients.empty() ? Deadline::never() : m_clients.front().deadline; }

    void serve(const std::vector<int>& readable) {
        constexpr auto TIMEOUT = 2s;
        std::erase_if(m_clients, [&](const Client& client) {
            const bool hasRequest = std::ranges::count(readable, client.connection.get()) != 0;
            if (hasRequest)
                answer(client.connection.get());
            return hasRequest || client.deadline.passed();
        });
        if (std::ranges::count(readable, m_listener.get()) == 0)
            return;
        if (Descriptor client(accept4(m_listener.get(), nullptr, nullptr, SOCK_CLOEXEC | SOCK_NONBLOCK)); client)
            m_clients.push_back({std::move(client), TIMEOUT});
    }

private:
    struct Client {
        Descriptor connection;
        Deadline deadline;
    };

    static void answer(int connection) {
        uint8_t octets[4];
        if (recv(connection, octets, sizeof octets, 0) != sizeof octets)
            return;
        const auto leaf = static_cast<int32_t>(OctetReader(octets).littleEndian(sizeof octets));
        if (const auto value = snmpValue(leaf))
            send(connection, value->data(), value->size(), MSG_NOSIGNAL);
        else
            logDebug("Invalid OID received  %d", leaf);
    }

    const Descriptor m_listener;
    std::vector<Client> m_clients;  // oldest connection first
};

int snmpThread() {
    constexpr auto POLL_INTERVAL = 30s;
    Agent agent;
    RequestServer requests;
    agent.applySettings();
    for (;;) {
        std::vector<int> watched = requests.descriptors();
        watched.push_back(msgQDescriptor(wakeQueue()));
        const auto readable = waitAnyReadable(watched, earlier(requests.nextDeadline(), POLL_INTERVAL));
        if (!readable)
            return 0;
        agent.restartIfNeeded();
        requests.serve(*readable);
        std::any woken;
        if (msgQReceive(wakeQueue(), woken, NO_WAIT) != -1)
            agent.applySettings();
    }
}

}  // namespace

void startSnmpService() {
    if (taskSpawn("SNMP_Thread", 200, 0, 0, snmpThread) == -1)
        logFailure("SNMP: the task cannot be started");
}

void bindSnmpSettingsDelegates() {
    applySnmpSettings.bind(wakeTask);
}
