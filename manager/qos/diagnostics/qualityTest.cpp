#include "manager/qos/diagnostics/qualityTest.h"

#include <utility>

#include "core/messages/sendToTask.h"
#include "core/threads/backgroundTask.h"
#include "manager/data/setting.h"
#include "platform/console/console.h"
#include "platform/network/datagram.h"
#include "platform/network/nameResolver.h"
#include "platform/octets/octetWriter.h"

namespace {

constexpr int PRIORITY = 50;
constexpr uint16_t ECHO_PORT = 7, OWN_PORT = 10;
constexpr size_t PACKET_OCTETS = 172;  // as long as an RTP packet of G.711 with 20 ms of audio
constexpr auto PACKET_INTERVAL = 20ms, REPORT_INTERVAL = 2000ms, LATE = 400ms, LOSS_TIMEOUT = 1000ms;

BackgroundTask task{"tQTest", PRIORITY};
std::atomic<bool> isRunning{false};

uint32_t millisecondsNow() {
    return static_cast<uint32_t>(Deadline::Clock::now().time_since_epoch() / 1ms);
}

// On a PC, the phone may lack the permission for the usual port, and then uses any.
Descriptor ownSocket() {
    const uint32_t address = setting<eDATA_VPNACTIVE>() ? setting<eDATA_IPADD>() : 0;
    Descriptor socket = openUdpSocket(SocketAddress::ofIPv4(address, OWN_PORT));
    return socket ? std::move(socket) : openUdpSocket(SocketAddress::ofIPv4(address));
}

void sendProbe(const Descriptor& socket, const SocketAddress& responder, EchoCounter& counter) {
    auto packet = OctetWriter().littleEndian(counter.countSent(), 4).littleEndian(millisecondsNow(), 4).take();
    packet.resize(PACKET_OCTETS, 0xFF);
    sendDatagram(socket.get(), packet, responder);
}

void receiveEcho(const Descriptor& socket, const SocketAddress& responder, EchoCounter& counter, Deadline deadline) {
    std::array<uint8_t, PACKET_OCTETS> buffer;
    const auto echo = receiveDatagram(socket.get(), buffer, deadline);
    if (!echo || echo->octets.size() != PACKET_OCTETS || echo->sender.text() != responder.text())
        return;
    OctetReader packet(echo->octets);
    const auto sequence = static_cast<uint32_t>(packet.littleEndian(4));
    counter.countEcho(sequence, 1ms * static_cast<int32_t>(millisecondsNow() - packet.littleEndian(4)));
}

void exchangePackets(const Descriptor& socket, const SocketAddress& responder) {
    EchoCounter counter;
    auto nextPacket = Deadline::Clock::now();
    Deadline nextReport = Deadline::in(REPORT_INTERVAL);
    while (!taskStopRequested()) {
        if (nextReport.passed()) {
            sendToTask(TASK_OPTIONS, QUALITY_TEST_STATISTICS, counter.statistics());
            nextReport = Deadline::in(REPORT_INTERVAL);
        }
        if (Deadline::at(nextPacket).passed()) {
            sendProbe(socket, responder, counter);
            nextPacket += PACKET_INTERVAL;
        }
        receiveEcho(socket, responder, counter, Deadline::at(nextPacket));
    }
}

int tQTest() {
    sendToTask(TASK_OPTIONS, QUALITY_TEST_STATISTICS, {});
    const auto addresses = resolveName(setting<eDATA_QTESTRESPONDER>(), AF_INET, Deadline::in(10s));
    const auto responder = addresses.empty() ? std::nullopt : SocketAddress::of(addresses.front(), ECHO_PORT);
    if (const Descriptor socket = ownSocket(); socket && responder)
        exchangePackets(socket, *responder);
    else
        printLine(responder ? "QTest: Error creating socket" : "Invalid QTESTRESPONDER");
    isRunning = false;
    sendToTask(TASK_OPTIONS, QUALITY_TEST_STATISTICS, {});  // the page shows that the test has ended
    return 0;
}

}  // namespace

bool QTest_start() {
    if (isRunning) {
        printLine("QTest: Qtest is already running");
        return true;
    }
    task.stop();
    isRunning = true;
    if (task.start(tQTest))
        return true;
    isRunning = false;
    return false;
}

void QTest_stop() {
    task.stop();
}

bool QTest_isRunning() {
    return isRunning;
}

void EchoCounter::countEcho(uint32_t sequence, std::chrono::milliseconds delay) {
    if (sequence > static_cast<uint32_t>(m_statistics.sent) || delay < 0ms)  // not one of our packets
        return;
    if (std::exchange(m_recentEchoes[sequence % m_recentEchoes.size()], sequence) == sequence)  // a duplicate
        return;
    m_latePackets += delay > LATE;
    m_totalDelay += delay.count();
    m_statistics.longestDelay = std::max<int>(m_statistics.longestDelay, delay.count());
    if (sequence <= m_lastSequence) {
        m_statistics.lost -= m_statistics.lost > 0;  // the late echo had been counted as lost
    } else {
        const int gap = m_statistics.received == 0 ? 0 : sequence - m_lastSequence - 1;
        m_statistics.lost += gap;
        m_statistics.longestLossBurst = std::max(m_statistics.longestLossBurst, gap);
        m_lastSequence = sequence;
    }
    m_statistics.received++;
}

QualityTestMsg EchoCounter::statistics() const {
    const auto share = [](int64_t part, int64_t whole) { return static_cast<int>(whole ? part / whole : 0); };
    QualityTestMsg statistics = m_statistics;
    // A gap is detected by the echo after it. When the route is interrupted, there is no further echo, so these packets
    // are added here.
    const bool isInterrupted = PACKET_INTERVAL * (statistics.sent - m_lastSequence) > LOSS_TIMEOUT;
    statistics.lossPercent = share(
        100LL * std::max(statistics.lost, isInterrupted ? statistics.sent - statistics.received : 0), statistics.sent);
    statistics.averageDelay = share(m_totalDelay, statistics.received);
    statistics.latePercent = share(100 * m_latePackets, statistics.received);
    return statistics;
}
