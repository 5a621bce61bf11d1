#include "manager/maint/ssh/sshdManager.h"

#include <cstdio>
#include <fstream>
#include <mutex>
#include <sstream>

#include "core/log/eventLog.h"
#include "core/log/rateLimitedLog.h"
#include "core/net/ipv6Address.h"
#include "manager/data/setting.h"
#include "manager/maint/ssh/loginBanner.h"
#include "platform/files/atomicWrite.h"
#include "platform/host/host.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/programs/boardProgram.h"
#include "platform/programs/program.h"
#include "platform/tasks/taskLib.h"

using namespace std::chrono_literals;

namespace {

// Returns where the server listens: the phone's addresses with the port, or all IPv4 addresses while it has none.
std::string ownAddresses() {
    const std::string port = hostIsBoard() ? ":22" : ":2222", address6 = setting<eDATA_IPADDV6STR>();
    std::string all = address6 == "::" ? "" : "[" + address6 + "]" + port + " ";
    if (const uint32_t address = setting<eDATA_IPADD>(); address != 0 || all.empty())
        all += ipv4Text(address) + port;
    return all;
}

std::vector<std::string> script(const std::string& action, const std::string& addresses = "") {
    return {"env", "PHONE_ROOT=" + phonePath("/"), "PHONE_ADDRESSES=" + addresses, boardProgram("sshd.sh"), action};
}

// Sets after which time without a packet the server checks whether the client is still alive.
bool setClientAliveInterval(std::chrono::seconds time) {
    const MachinePath path = phonePath("/VelorDir/nvdata/etc/sshd_config");
    const std::string name = "ClientAliveInterval", wanted = name + " " + std::to_string(time.count());
    std::ifstream file(path);
    std::string text;
    bool isNew = false;
    for (std::string line; std::getline(file, line); text += line + "\n")
        if (line.starts_with(name) && line != wanted) {
            line = wanted;
            isNew = true;
        }
    return !text.empty() && (!isNew || atomicWrite(path, text));
}

std::chrono::minutes idleTimeout() {
    return std::chrono::minutes(setting<eDATA_SSH_IDLE_TIMEOUT>());
}

// The manufacturer's remote access for service is on whenever the SSH server is.
void switchAccessGateway(bool on) {
    if (host().run({"ZELTManage", "-f", on ? "--enableZELT" : "--disableZELT"}) != 0)
        logNotice("%s(): Failed to %s ZELT", "EnableZELT", on ? "enable" : "disable");
}

}  // namespace

CLinuxSshdManager& CLinuxSshdManager::getInstance() {
    static NeverDestroyed<CLinuxSshdManager> manager;
    return *manager;
}

// Also switches off the access gateway, which may still be on after a crash. Leaves both on if a technician has already
// started the server.
void CLinuxSshdManager::startWithPhone() {
    if (setting<eDATA_SSH_ALLOWED>() == SSH_ALWAYS)
        switchOnDemand(true);
    else if (!getInstance().m_shouldRun)
        switchOnDemand(false);
}

void CLinuxSshdManager::switchOnDemand(bool on) {
    CLinuxSshdManager& manager = getInstance();
    manager.m_shouldRun = on;
    setSetting<eDATA_SSH_STATUS>(on);  // the menu shows it at once
    manager.m_switchTask.start([&manager] {
        // m_shouldRun may change during the loop.
        for (bool isOn = !manager.m_shouldRun; isOn != manager.m_shouldRun;) {
            isOn = manager.m_shouldRun;
            if (isOn)
                manager.Start();
            else
                manager.Stop();
        }
        return 0;
    });
}

SshStatus CLinuxSshdManager::status() {
    if (getInstance().m_sessions.count() > 0)
        return SSH_IN_USE;
    return setting<eDATA_SSH_STATUS>() != 0 ? SSH_ON : SSH_OFF;
}

void CLinuxSshdManager::Start() {
    m_monitorTask.stop();
    const std::lock_guard lock(m_mutex);
    const bool runs = m_server.isRunning() || startServer();
    setSetting<eDATA_SSH_STATUS>(runs);
    if (runs || setting<eDATA_SSH_ALLOWED>() == SSH_ALWAYS)
        m_monitorTask.start([this] { return watch(); });
}

bool CLinuxSshdManager::startServer() {
    if (runProgram(script("checkkey")) != 0) {
        logFailure("Error enabling sshd on the phone");
        return false;
    }
    if (!setLoginBanner(setting<eDATA_SSH_BANNER_FILE>()))
        logFailure("Error setting sshd banner file on the phone");
    if (!setClientAliveInterval(idleTimeout()))
        logWarning("CLinuxSshdManager::Start Error setting sshd Idle timeout on the phone");

    constexpr std::chrono::milliseconds TIMEOUT = 4s, POLL_INTERVAL = 200ms;
    const MachinePath pidFile = phonePath("/run/sshd.pid");
    std::remove(pidFile.c_str());
    m_sessions.setServer(-1);
    m_server.terminate();  // it may still listen on the phone's previous address
    m_addresses = ownAddresses();
    m_server = ChildProgram(script("start", m_addresses));
    for (const Deadline deadline(TIMEOUT); m_server.isRunning() && !deadline.passed() && taskDelay(POLL_INTERVAL) == 0;)
        if (std::ifstream(pidFile).peek() != std::ifstream::traits_type::eof()) {
            m_sessions.setServer(m_server.id());
            switchAccessGateway(true);
            logInfo("Success starting sshd daemon on the phone");
            return true;
        }
    logFailure("Error starting sshd daemon");
    m_server.terminate();
    return false;
}

void CLinuxSshdManager::Stop() {
    m_monitorTask.stop();
    stopServer(Sessions::TERMINATE);
}

void CLinuxSshdManager::stopServer(Sessions sessions) {
    const std::lock_guard lock(m_mutex);
    if (sessions == Sessions::TERMINATE) {
        m_sessions.terminate();
        switchAccessGateway(false);
    }
    setSetting<eDATA_SSH_STATUS>(0);
    if (!m_server.isRunning())
        return;
    m_sessions.setServer(-1);
    m_server.terminate();
    logInfo("SSH Daemon process was successfully stopped.");
}

bool CLinuxSshdManager::keepRunning() {
    const std::lock_guard lock(m_mutex);
    if (m_server.isRunning() && m_addresses == ownAddresses())
        return true;
    static RateLimitedLog log;
    if (!m_server.isRunning() && setting<eDATA_SSH_STATUS>() != 0)
        log.warn("The SSH server has ended by itself, and is started again");
    const bool runs = startServer();
    setSetting<eDATA_SSH_STATUS>(runs);
    return runs;
}

int CLinuxSshdManager::watch() {
    constexpr std::chrono::seconds POLL_INTERVAL = 5s, STABLE_SERVER_POLL_INTERVAL = 30s, MAX_PAUSE = 10min;
    const bool isOnDemand = setting<eDATA_SSH_ALLOWED>() == SSH_ON_DEMAND;
    const Deadline deadline = !isOnDemand || idleTimeout() == 0min ? Deadline::never() : Deadline(idleTimeout());
    const std::chrono::seconds defaultPause = isOnDemand ? POLL_INTERVAL : STABLE_SERVER_POLL_INTERVAL;
    for (auto pause = defaultPause; taskDelay(earlier(pause, deadline)) == 0;) {
        pause = keepRunning() ? defaultPause : std::min(2 * pause, MAX_PAUSE);
        if (isOnDemand && m_sessions.count() > 0) {
            logInfo("SSH connection open. Closing server.");
            stopServer(Sessions::KEEP);
            return 0;
        }
        if (deadline.passed()) {
            logInfo("SSH Deamon inactivity timer expired. Closing SSHD.");
            stopServer(Sessions::TERMINATE);
            return 0;
        }
    }
    return 0;
}

bool ClearHostKey() {
    return runProgram(script("clearkey")) == 0;
}

std::string get_ssh_host_key_fingerprint() {
    std::string output;
    if (runProgram(script("getkeyfp"), output) != 0)
        return "";
    std::istringstream lines(output);
    std::vector<std::string> all;
    for (std::string line; std::getline(lines, line);)
        all.push_back(line);
    return all.size() == 3 ? all[1] : "";
}
