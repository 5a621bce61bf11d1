#include "manager/qos/rtcp/rtcpSession.h"

#include "core/log/eventLog.h"
#include "core/log/rateLimitedLog.h"
#include "core/net/ipMode.h"
#include "core/net/socketQoS.h"
#include "manager/data/setting.h"
#include "manager/qos/rtcp/callMetrics.h"

namespace {

constexpr auto TRACE_DELAY = 10s, MAX_INTERVAL = 200s;
constexpr int RTCP_PORT_OFFSET = 1, MONITOR_PORT_OFFSET = 3;  // added to the port of RTP
constexpr uint8_t RSVP_NOT_IN_USE = 0, RSVP_DISABLED = 1;

bool usesIPv4Only() {
    return stackConfiguredTo == IP_MODE_IPV4;
}

bool isMonitored(const MediaStreamMsg& stream, const QosConfig& config) {
    return config.rtcpMonitor.address != 0 && !stream.pushed && usesIPv4Only();
}

Descriptor openMarkedSocket(uint16_t port) {
    constexpr int DSCP_SHIFT = 2;
    Descriptor socket = openUdpSocket(usesIPv4Only() ? SocketAddress::ofIPv4(setting<eDATA_IPADD>(), port)
                                                     : SocketAddress::any(AF_INET6, port));
    if (socket)
        setSocketQoS(socket.get(), setting<eDATA_L2QAUD>(), setting<eDATA_DSCPAUD>() << DSCP_SHIFT);
    else
        logFailure("RTCPSocket: call to bind failed - port:%d", port);
    return socket;
}

SourceDescription describePhone(uint16_t rtpPort) {
    constexpr size_t MAX_APPLICATION_LENGTH = 32;
    const std::string extension = setting<eDATA_NVPHONEXT>(), application = setting<eDATA_NVAPPINUSE>();
    const std::string address = usesIPv4Only() ? ipv4Text(setting<eDATA_IPADD>()) : setting<eDATA_IPADDV6STR>();
    return {.canonicalName = "ext" + extension + "@" + address + ":" + std::to_string(rtpPort),
            .phone = extension,
            .tool = "Velor IP Telephone (" +
                    (application.empty() ? "<no app name>" : application.substr(0, MAX_APPLICATION_LENGTH)) + ")"};
}

IPv6Bytes addressOf(const std::string& text) {
    const auto ipv4 = parseIPv4(text);
    return ipv4 ? ipv4_to_mapped_ipv6(*ipv4) : parseIPv6(text).value_or(IPv6Bytes{});
}

}  // namespace

FarEnd farEndOf(const MediaStreamMsg& stream) {
    return {addressOf(stream.remoteAddress), static_cast<uint16_t>(stream.remotePort + RTCP_PORT_OFFSET)};
}

RTCPSession::RTCPSession(const MediaStreamMsg& stream, const QosConfig& config)
    : m_stream(stream),
      m_config(config),
      m_farEnd(farEndOf(stream)),
      m_description(describePhone(stream.localPort)),
      m_socket(openMarkedSocket(stream.localPort + RTCP_PORT_OFFSET)),
      m_monitorSocket(isMonitored(stream, config) ? openMarkedSocket(stream.localPort + MONITOR_PORT_OFFSET)
                                                  : Descriptor()),
      m_traceStart(m_monitorSocket ? Deadline::in(TRACE_DELAY) : Deadline::never()) {}

RTCPSession::~RTCPSession() {
    resetCallMetrics();
    if (m_stack.ssrc() == 0)  // a source that has never sent a report sends no BYE
        return;
    RTCPBuilder builder;
    builder.AddReport({.ssrc = m_stack.ssrc()});
    builder.AddSDESPacket(m_stack.ssrc(), m_description);
    builder.AddByePacket(m_stack.ssrc(), "Teardown");
    sendToMonitor(builder);
    sendToFarEnd(builder);
}

void RTCPSession::receive() {
    static RateLimitedLog log, strangerLog;
    std::array<uint8_t, 1500> buffer;
    const auto datagram = receiveDatagram(m_socket.get(), buffer, Deadline::in(0s));
    if (!datagram)
        return;
    if (addressOf(datagram->sender.text()) != m_farEnd.address)  // as for RTP
        return strangerLog.warn("RTCP Packet is not from the far end, dropping it");
    const RtcpTime arrival = RtcpTime::clock::now();
    const auto plain = unprotectRtcp(m_farEnd, datagram->octets);
    if (!plain)
        return log.warn("SRTCP Packet is not secure, dropping it");
    const auto reports = readRtcpReports(*plain);
    if (!reports)
        return log.warn("Invalid RTCP Packet Received, ignoring");
    m_stack.ProcessReports(*reports, arrival);
}

Deadline RTCPSession::runTimers() {
    if (m_traceStart.passed()) {
        m_traceStart = Deadline::never();
        m_trace.Request(m_stream.remoteAddress);
    }
    if (m_reportDue.passed())
        report();
    return earlier(m_reportDue, m_traceStart);
}

// The interval is random, so that the phones of a conference do not all report at once.
Deadline RTCPSession::nextReport() {
    const int64_t interval = std::min(m_config.rtcpReportInterval, MAX_INTERVAL) / 1ms;
    return Deadline::in(1ms * std::uniform_int_distribution(interval / 2, interval * 3 / 2)(m_random));
}

void RTCPSession::report() {
    const auto stats = takeStreamStats(m_stream.session);
    m_reportDue = stats ? nextReport() : Deadline::never();
    if (!stats)
        return logWarning("RTCP GetSessionStatistics Failed");
    const RTCPStack::BuiltReport built = m_stack.BuildReport(*stats, RtcpTime::clock::now());
    if (stats->received)
        publishReception(*stats->received, built);
    publishRoundTrip(m_stack.roundTripTime());
    if (stats->ssrc == 0)
        return;
    RTCPBuilder builder;
    builder.AddReport(built.report);
    builder.AddSDESPacket(stats->ssrc, m_description);
    sendToFarEnd(builder);
    if (m_monitorSocket)
        reportToMonitor(*stats, builder);
}

void RTCPSession::reportToMonitor(const StreamStats& stats, RTCPBuilder builder) {
    const MonitoredCall call{.stats = stats,
                             .roundTripTime = m_stack.roundTripTime(),
                             .callServer = setting<eDATA_CALLSRVRINUSE>(),
                             .farEnd = parseIPv4(m_stream.remoteAddress).value_or(0),
                             .farRtcpPort = m_farEnd.rtcpPort,
                             .rsvpStatus = m_config.rsvpEnabled ? RSVP_NOT_IN_USE : RSVP_DISABLED,
                             .dscp = static_cast<uint8_t>(setting<eDATA_DSCPAUD>())};
    publishMonitoredCall(call);
    if (auto hops = m_trace.takeResults()) {
        publishRoute(*hops);
        m_monitorPackets.setRoute(std::move(*hops));
    }
    m_monitorPackets.AddAppPackets(call, builder);
    sendToMonitor(builder);
}

void RTCPSession::sendToFarEnd(const RTCPBuilder& builder) {
    const auto address = SocketAddress::of(m_stream.remoteAddress, m_farEnd.rtcpPort);
    if (const auto packet = protectRtcp(m_farEnd, builder.packet()); packet && address)
        sendDatagram(m_socket.get(), *packet, *address);
}

void RTCPSession::sendToMonitor(const RTCPBuilder& builder) {
    const auto& [address, port] = m_config.rtcpMonitor;
    if (m_monitorSocket)
        sendDatagram(m_monitorSocket.get(), builder.packet(), SocketAddress::ofIPv4(address, port));
}
