#include "manager/config/link/lldp/lldpAgent.h"

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cstring>
#include <utility>

#include "application/uimgr/services/powerDelegate.h"
#include "bsp/dspg/src/rltkAdaptor.h"
#include "core/locks/bootSemaphores.h"
#include "core/log/eventLog.h"
#include "core/product/softwareRelease.h"
#include "manager/config/link/lldp/lldpFrame.h"
#include "manager/config/link/phoneHostName.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "platform/host/host.h"
#include "platform/network/interface.h"
#include "platform/network/socket.h"
#include "platform/tasks/taskLib.h"

namespace {

using Clock = std::chrono::steady_clock;

int powerIfKnown() {
    if (semTake(bootSemaphores.powerReady, NO_WAIT) != 0)
        return 0;
    semGive(bootSemaphores.powerReady);
    return powerManager->GetPowerValue();
}

LldpLocalSystem thisPhone(const LinkState& link, int seconds) {
    CDataMgr& settings = *CDataMgr::getInstance();
    uint8_t address[6];
    get_interface_mac(address);
    return {.address = std::to_array(address),
            .ipAddress = setting<eDATA_IPADD>(),
            .ttl = seconds,
            .name = phoneHostName(),
            .hardware = settings.hwVersionString(),
            .firmware = setting<eDATA_BOOT1INUSE>(),
            .software = SOFTWARE_RELEASE,
            .serialNumber = settings.phoneSerialString(),
            .model = settings.modelString(),
            .link = link,
            .voice = {.vlan = networkInterfaceIsVlan() ? configuredVlan() : 0,
                      .priority = setting<eDATA_L2QAUD>(),
                      .dscp = setting<eDATA_DSCPAUD>()},
            .power = powerIfKnown()};
}

// Limits log lines about received frames, so that no sender can flood the log.
class LogLimiter {
public:
    bool allowLine() {
        constexpr int LINES_PER_HOUR = 5;
        if (m_hour.passed()) {
            m_hour = 1h;
            m_lines = 0;
        }
        return m_lines < LINES_PER_HOUR && ++m_lines;
    }

private:
    Deadline m_hour = 1h;
    int m_lines = 0;
};

class LldpAgent {
public:
    LldpAgent(std::string interface, Descriptor socket)
        : m_interface(std::move(interface)), m_socket(std::move(socket)) {}

    // Call repeatedly. Returns after a second, or as soon as a frame has arrived.
    void poll() {
        watchLink();
        watchAddress();
        if (m_link.up && Clock::now() >= m_nextFrame)
            sendWhenDue();
        if (waitReadable(m_socket.get(), 1s) == 1)
            receive();
        if (m_neighbour && Clock::now() >= m_neighbourHeard + std::chrono::seconds(m_neighbour->ttl))
            clearNeighbour();
    }

    void sendShutdown() { send(0); }

private:
    void watchLink() {
        const LinkState link = linkState(m_interface);
        if (link.up && !m_link.up) {
            // A switch answers a new neighbour immediately. It may still know the phone from its previous run, so the
            // phone sends a shutdown frame (TTL 0) first.
            sendShutdown();
            taskDelay(250ms);
            startFastTransmission();
        }
        if (!link.up && m_neighbour)
            clearNeighbour();
        m_link = link;
    }

    // Sends the next three frames at intervals of a second, since one may be lost.
    void startFastTransmission() {
        m_fastFrames = 3;
        m_nextFrame = Clock::now();
    }

    void sendWhenDue() {
        constexpr int TTL_INTERVALS = 4;
        const int interval = setting<eDATA_LLDP_XMIT_SECS>();
        send(std::min(TTL_INTERVALS * interval, 0xffff));
        m_nextFrame = Clock::now() + std::chrono::seconds(m_fastFrames > 0 ? 1 : interval);
        m_fastFrames = std::max(m_fastFrames - 1, 0);
    }

    void send(int ttl) {
        const LldpLocalSystem local = thisPhone(m_link, ttl);
        const std::vector<uint8_t> frame = buildLldpFrame(local);
        if (write(m_socket.get(), frame.data(), frame.size()) == -1 && errno != ENETDOWN)
            logWarning("An LLDP frame cannot be sent: %s", std::strerror(errno));
        if (lldpSendsToPcPort)
            CRltkAdaptor::instance()->switchSendToComputer(buildLldpSignOnFrame(local, setting<eDATA_SSO_TLV_VALUE>()));
    }

    // Sends a new address immediately, and not only with the next regular frame.
    void watchAddress() {
        const uint32_t address = setting<eDATA_IPADD>();
        if (std::exchange(m_address, address) != address)
            m_nextFrame = Clock::now();
    }

    void logMalformedFrame(size_t frameLength) {
        if (!m_malformedFrames.allowLine())
            return;
        logWarning("An LLDP frame makes no sense (%d)", static_cast<int>(frameLength));
    }

    void receive() {
        uint8_t frame[1600];
        const ssize_t length = read(m_socket.get(), frame, sizeof frame);
        if (length <= 0)
            return;
        const auto neighbour = readLldpFrame({frame, static_cast<size_t>(length)});
        if (!neighbour)
            return logMalformedFrame(length);
        if (!neighbour->isEndpoint)
            handle(*neighbour);
    }

    void handle(const LldpNeighbour& sender) {
        if (m_neighbour && m_neighbour->id != sender.id && !replacesNeighbour(sender))
            return;
        if (sender.ttl == 0)
            return clearNeighbour();
        if (deferVlanChange(sender))
            return;
        m_neighbourHeard = Clock::now();
        if (m_neighbour == sender)
            return;
        if (!m_neighbour || m_neighbour->id != sender.id)
            startFastTransmission();
        m_neighbour = sender;
        if (sender.voice && m_policyChanges.allowLine())
            logInfo("The switch %s names voice VLAN %d", sender.systemName.c_str(), sender.voice->vlan);
        applySwitchPolicy(sender);
    }

    // The phone follows only one switch. Another one replaces it if it announces a voice policy, and the first one does
    // not or has been silent for two minutes.
    bool replacesNeighbour(const LldpNeighbour& sender) const {
        constexpr auto MAX_SILENCE = 2min;
        return sender.voice && sender.ttl > 0 &&
               (!m_neighbour->voice || Clock::now() >= m_neighbourHeard + MAX_SILENCE);
    }

    // Returns true if a new VLAN must not be applied yet. Changing the VLAN restarts a phone in use, and any device
    // could send a single forged frame. So a new VLAN is only applied when the switch repeats it in its next regular
    // frame.
    bool deferVlanChange(const LldpNeighbour& sender) {
        constexpr auto MIN_DURATION = 25s;  // most switches send a frame every 30 seconds
        const bool isInUse = bootStatusScreenRemoved && setting<eDATA_IPADD>() != 0;
        if (!isInUse || !sender.voice || sender.voice->vlan == setting<eDATA_L2QVLAN>()) {
            if (m_unconfirmedNeighbour && m_unconfirmedNeighbour->id == sender.id)
                m_unconfirmedNeighbour.reset();
            return false;
        }
        const auto now = Clock::now();
        const bool hasExpired = now >= m_unconfirmedHeard + std::chrono::seconds(sender.ttl);
        if (m_unconfirmedNeighbour != sender || hasExpired) {
            m_unconfirmedNeighbour = sender;
            m_unconfirmedSince = now;
        }
        m_unconfirmedHeard = now;
        return now < m_unconfirmedSince + MIN_DURATION;
    }

    void clearNeighbour() {
        m_neighbour.reset();
        releaseSwitchPolicy();
    }

    const std::string m_interface;
    const Descriptor m_socket;
    LinkState m_link;
    Clock::time_point m_nextFrame;
    int m_fastFrames = 0;
    uint32_t m_address = 0;
    LogLimiter m_malformedFrames, m_policyChanges;
    std::optional<LldpNeighbour> m_neighbour;
    Clock::time_point m_neighbourHeard;
    std::optional<LldpNeighbour> m_unconfirmedNeighbour;
    Clock::time_point m_unconfirmedSince, m_unconfirmedHeard;  // its first and its last frame
};

}  // namespace

int tLldp() {
    // LLDP frames are untagged, regardless of the phone's VLAN.
    const std::string interface = host().interface();
    startInterface(interface);
    Descriptor socket = openLinkSocket(interface, EtherType::Lldp, LLDP_GROUP);
    if (!socket) {
        logFailure("No LLDP on %s: %s", interface.c_str(), std::strerror(errno));
        return -1;
    }
    resetSignOnValue();
    LldpAgent agent(interface, std::move(socket));
    while (!taskStopRequested())
        agent.poll();
    agent.sendShutdown();
    releaseSwitchPolicy();
    return 0;
}
