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

int powerOnceKnown() {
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
            .power = powerOnceKnown()};
}

// Limits log lines about received frames, so that no sender can fill the log.
class LogLimiter {
public:
    bool allowsOneMore() {
        constexpr int LINES_AN_HOUR = 5;
        if (m_hour.passed()) {
            m_hour = 1h;
            m_lines = 0;
        }
        return m_lines < LINES_AN_HOUR && ++m_lines;
    }

private:
    Deadline m_hour = 1h;
    int m_lines = 0;
};

class LldpAgent {
public:
    LldpAgent(std::string interface, Descriptor socket)
        : m_interface(std::move(interface)), m_socket(std::move(socket)) {}

    // Call it again and again: it returns after a second, or as soon as a frame has come.
    void turn() {
        watchLink();
        watchAddress();
        if (m_link.up && Clock::now() >= m_nextFrame)
            sendWhenDue();
        if (waitReadable(m_socket.get(), 1s) == 1)
            receive();
        if (m_neighbour && Clock::now() >= m_neighbourHeard + std::chrono::seconds(m_neighbour->ttl))
            clearNeighbour();
    }

    void leave() { send(0); }

private:
    void watchLink() {
        const LinkState link = linkState(m_interface);
        if (link.up && !m_link.up) {
            // A switch answers a new neighbour at once. It may still know the phone from its last start, so the phone
            // first says that it leaves.
            leave();
            taskDelay(250ms);
            hurry();
        }
        if (!link.up && m_neighbour)
            clearNeighbour();
        m_link = link;
    }

    // Sends the next three frames a second apart, since one may be lost.
    void hurry() {
        m_hurriedFrames = 3;
        m_nextFrame = Clock::now();
    }

    void sendWhenDue() {
        constexpr int PERIODS_TO_LIVE = 4;
        const int period = setting<eDATA_LLDP_XMIT_SECS>();
        send(std::min(PERIODS_TO_LIVE * period, 0xffff));
        m_nextFrame = Clock::now() + std::chrono::seconds(m_hurriedFrames > 0 ? 1 : period);
        m_hurriedFrames = std::max(m_hurriedFrames - 1, 0);
    }

    void send(int seconds) {
        const LldpLocalSystem local = thisPhone(m_link, seconds);
        const std::vector<uint8_t> frame = buildLldpFrame(local);
        if (write(m_socket.get(), frame.data(), frame.size()) == -1 && errno != ENETDOWN)
            logWarning("An LLDP frame cannot be sent: %s", std::strerror(errno));
        if (lldpSpeaksToComputer)
            CRltkAdaptor::instance()->switchSendToComputer(buildLldpSignOnFrame(local, setting<eDATA_SSO_TLV_VALUE>()));
    }

    // Tells the switch of a new address at once, and not only with the next regular frame.
    void watchAddress() {
        const uint32_t address = setting<eDATA_IPADD>();
        if (std::exchange(m_address, address) != address)
            m_nextFrame = Clock::now();
    }

    void complain(size_t frameLength) {
        if (!m_complaints.allowsOneMore())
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
            return complain(length);
        if (!neighbour->isEndpoint)
            listenTo(*neighbour);
    }

    void listenTo(const LldpNeighbour& sender) {
        if (m_neighbour && m_neighbour->id != sender.id && !displacesNeighbour(sender))
            return;
        if (sender.ttl == 0)
            return clearNeighbour();
        if (mustSayItAgain(sender))
            return;
        m_neighbourHeard = Clock::now();
        if (m_neighbour == sender)
            return;
        if (!m_neighbour || m_neighbour->id != sender.id)
            hurry();
        m_neighbour = sender;
        if (sender.voice && m_notices.allowsOneMore())
            logInfo("The switch %s names voice VLAN %d", sender.systemName.c_str(), sender.voice->vlan);
        applySwitchPolicy(sender);
    }

    // The phone obeys only one switch. Another one takes its place if it names a voice policy and the first one does
    // not, or if the first one has been silent for two minutes.
    bool displacesNeighbour(const LldpNeighbour& sender) const {
        constexpr auto MAX_SILENCE = 2min;
        return sender.voice && sender.ttl > 0 &&
               (!m_neighbour->voice || Clock::now() >= m_neighbourHeard + MAX_SILENCE);
    }

    // Another VLAN restarts a phone in use, and any device could send a single frame that asks for it. So it counts
    // only when the same switch still says so at its next regular frame.
    bool mustSayItAgain(const LldpNeighbour& sender) {
        constexpr auto ALMOST_A_PERIOD = 25s;  // most switches speak every half a minute
        const bool isInUse = bootStatusScreenRemoved && setting<eDATA_IPADD>() != 0;
        if (!isInUse || !sender.voice || sender.voice->vlan == setting<eDATA_L2QVLAN>())
            return false;
        if (m_unconfirmed != sender) {
            m_unconfirmed = sender;
            m_unconfirmedSince = Clock::now();
        }
        return Clock::now() < m_unconfirmedSince + ALMOST_A_PERIOD;
    }

    void clearNeighbour() {
        m_neighbour.reset();
        releaseSwitchPolicy();
    }

    const std::string m_interface;
    const Descriptor m_socket;
    LinkState m_link;
    Clock::time_point m_nextFrame;
    int m_hurriedFrames = 0;
    uint32_t m_address = 0;
    LogLimiter m_complaints, m_notices;
    std::optional<LldpNeighbour> m_neighbour;
    Clock::time_point m_neighbourHeard;
    std::optional<LldpNeighbour> m_unconfirmed;
    Clock::time_point m_unconfirmedSince;
};

}  // namespace

int tLldp() {
    // Frames of this kind carry no VLAN tag, whatever VLAN the phone speaks in.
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
        agent.turn();
    agent.leave();
    releaseSwitchPolicy();
    return 0;
}
