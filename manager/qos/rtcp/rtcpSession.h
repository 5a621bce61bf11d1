// RTCP for one stream. It reports regularly to the far end and, if the settings name one, to the site's monitor, which
// also gets the traced route. It reads the far end's reports. Its destructor sends the goodbye packets.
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

    int descriptor() const { return m_socket.get(); }  // becomes readable when receive() has something to read
    void receive();                                    // reads one datagram, if there is one
    Deadline doWhatIsDue();  // sends a report or starts the trace; answers when to call it again

private:
    Deadline nextReport();
    void report();
    void reportToMonitor(const StreamFigures& figures, RTCPBuilder builder);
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
