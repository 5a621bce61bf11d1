// RTCP for one stream. It reports regularly to the far end, and reads the far end's reports. Its destructor sends the
// goodbye packets: call releaseCryptoContexts() only afterwards.
//
// If the QosConfig names a monitor, the monitor also gets the reports, and the traced route. It gets nothing about
// pushed audio, and nothing from a phone that may speak IPv6.
#pragma once

#include <random>

#include "manager/qos/diagnostics/qosTraceroute.h"
#include "manager/qos/qosConfig.h"
#include "manager/qos/rtcp/monitorPackets.h"
#include "manager/qos/rtcp/rtcpStack.h"
#include "manager/qos/rtcp/srtcp.h"
#include "platform/network/datagram.h"

FarEnd farEndOf(const MediaStreamMsg& stream);  // where its RTCP goes: to remotePort + 1

class RTCPSession {
public:
    RTCPSession(const MediaStreamMsg& stream, const QosConfig& config);
    ~RTCPSession();

    // Becomes readable when receive() has something to read. -1: the port could not be opened.
    int descriptor() const { return m_socket.get(); }
    void receive();        // reads one datagram, if there is one
    Deadline runTimers();  // sends a report or starts the trace; answers when to call it again

private:
    Deadline nextReport();
    void report();
    void reportToMonitor(const StreamStats& stats, RTCPBuilder builder);
    void sendToFarEnd(const RTCPBuilder& builder);
    void sendToMonitor(const RTCPBuilder& builder);

    const MediaStreamMsg m_stream;
    const QosConfig m_config;  // as it was when the stream began
    const FarEnd m_farEnd;
    const SourceDescription m_description;
    const Descriptor m_socket, m_monitorSocket;

    RTCPStack m_stack;
    MonitorPackets m_monitorPackets;
    QosTraceroute m_trace;
    std::minstd_rand m_chance{std::random_device()()};
    Deadline m_report = nextReport();
    Deadline m_traceStart;
};
