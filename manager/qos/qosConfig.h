// The configuration of call quality reports (RTCP) and of bandwidth reservation (RSVP), from the call server and the
// settings. Only "tQOS" uses QosConfig; QosInForce has a copy of some values for other tasks.
//
// The phone does not reserve bandwidth yet. Its reports only show whether RSVP is enabled.
#pragma once

#include <atomic>
#include <chrono>

#include "core/messages/to/qos.h"

struct QosConfig {
    bool rtcpEnabled = false;
    std::chrono::seconds rtcpReportInterval{5};  // the mean interval between reports; limited to 200 s
    // A server that gets a longer copy of each report on a call, if the phone uses only IPv4. Address 0: none.
    RtcpUpdate::Monitor rtcpMonitor;

    bool rsvpEnabled = false;
    bool rsvpGuaranteedService = false;        // requests "guaranteed service"; false: "controlled load"
    bool rsvpRetry = false;                    // retries after a refusal
    std::chrono::seconds rsvpRefreshRate{30};  // the interval at which a reservation is refreshed
    // The DSCP for audio whose reservation has failed ("better than best effort"). Since the phone does not reserve
    // bandwidth, no audio gets it.
    int bbeDscp = 40;

    // If there is no monitor yet, uses the first server of RTCPMON whose address is known. Does not resolve names.
    void LoadServerList();
    // Applies an update from the call server, for streams that start later. Values that the update does not contain
    // remain.
    void apply(const QosUpdateMsg& update);
};

struct QosInForce {
    std::atomic<int> bbeDscp{0};
    std::atomic<uint32_t> rtcpMonitor{0};  // IPv4, in host byte order; 0: none

    void update(const QosConfig& config) {
        bbeDscp = config.bbeDscp;
        rtcpMonitor = config.rtcpMonitor.address;
    }
};
inline QosInForce qosInForce;
