// What the call server and the settings want of RTCP and RSVP. It belongs to "tQOS".
#pragma once

#include <atomic>
#include <chrono>

#include "core/messages/to/qos.h"

struct QosConfig {
    bool rtcpEnabled = false;
    std::chrono::seconds rtcpReportInterval{5};
    RtcpUpdate::Monitor rtcpMonitor;  // gets a longer copy of every report; address 0: there is none

    bool rsvpEnabled = false;
    bool rsvpGuaranteedService = false;
    bool rsvpRetry = false;
    std::chrono::seconds rsvpRefreshRate{30};
    int bbeDscp = 40;  // "better than best effort": of audio without a reservation

    void LoadServerList();  // the monitor of the settings
    void apply(const QosUpdateMsg& update);
};

// What any other task may read of it.
struct QosInForce {
    std::atomic<int> bbeDscp{0};
    std::atomic<uint32_t> rtcpMonitor{0};  // IPv4; 0: there is none

    void follow(const QosConfig& config) {
        bbeDscp = config.bbeDscp;
        rtcpMonitor = config.rtcpMonitor.address;
    }
};
inline QosInForce qosInForce;
