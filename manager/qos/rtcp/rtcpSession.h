// The RTCP session of one stream. It sends regular reports to the far end, and handles the far end's reports. The
// destructor sends the BYE packets: call releaseCryptoContexts() only afterwards.
//
// If there is an RTCP monitor in the QosConfig, it also gets the reports, and the traced route to the far end. It gets
// nothing about pushed audio, and nothing from a phone that can use IPv6.
#pragma once

#include <random>

#include "manager/qos/diagnostics/qosTraceroute.h"
#include "manager/qos/qosConfig.h"
#include "manager/qos/rtcp/monitorPackets.h"
#include "manager/qos/rtcp/rtcpStack.h"
#include "manager/qos/rtcp/srtcp.h"
#include "platform/network/datagram.h"

FarEnd farEndOf(const MediaStreamMsg& stream);  // the destination of its RTCP: remotePort + 1

class RTCPSession {
public:
    RTCPSession(const MediaStreamMsg& stream, const QosConfig& config);
    ~RTCPSession();

    // Returns the RTCP socket. When it is readable, call receive(). -1 if the port could not be opened.
    int descriptor() const { return m_socket.get(); }
    void receive();        // handles one datagram, if any
    Deadline runTimers();  // sends a report or starts the trace, if due; returns when to call it again

private:
    Deadline nextReport();
    void report();
    void reportToMonitor(const StreamStats& stats, RTCPBuilder builder);
    void sendToFarEnd(const RTCPBuilder& builder);
    void sendToMonitor(const RTCPBuilder& builder);

    const MediaStreamMsg m_stream;
    const QosConfig m_config;  // as of the start of the stream
    const FarEnd m_farEnd;
    const SourceDescription m_description;
    const Descriptor m_socket, m_monitorSocket;

    RTCPStack m_stack;
    MonitorPackets m_monitorPackets;
    QosTraceroute m_trace;
    std::minstd_rand m_random{std::random_device()()};
    Deadline m_reportDue = nextReport();
    Deadline m_traceStart;
};
