// How the phone is to report on the quality of its calls (RTCP) and to reserve bandwidth for them (RSVP), as the call
// server and the settings want it. Only "tQOS" uses QosConfig; QosInForce has a part of it for other tasks.
#pragma once

#include <atomic>
#include <chrono>

#include "core/messages/to/qos.h"

struct QosConfig {
    bool rtcpEnabled = false;
    std::chrono::seconds rtcpReportInterval{5};
    RtcpUpdate::Monitor rtcpMonitor;  // a server that gets a longer copy of every report; address 0: there is none

    bool rsvpEnabled = false;
    bool rsvpGuaranteedService = false;
    bool rsvpRetry = false;
    std::chrono::seconds rsvpRefreshRate{30};
    int bbeDscp = 40;  // the priority mark of audio without a reservation ("better than best effort")

    void LoadServerList();  // takes the monitor from the setting RTCPMON, unless one is known already
    void apply(const QosUpdateMsg& update);
};

// Any task may read these.
struct QosInForce {
    std::atomic<int> bbeDscp{0};
    std::atomic<uint32_t> rtcpMonitor{0};  // IPv4; 0: there is none

    void follow(const QosConfig& config) {
        bbeDscp = config.bbeDscp;
        rtcpMonitor = config.rtcpMonitor.address;
    }
};
inline QosInForce qosInForce;
