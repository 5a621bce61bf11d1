// How the phone is to report on the quality of its calls (RTCP) and to reserve bandwidth for them (RSVP), as the call
// server and the settings want it. Only "tQOS" uses QosConfig; QosInForce has a part of it for other tasks.
//
// The phone reserves no bandwidth yet. It only tells in its reports whether RSVP is enabled.
#pragma once

#include <atomic>
#include <chrono>

#include "core/messages/to/qos.h"

struct QosConfig {
    bool rtcpEnabled = false;
    std::chrono::seconds rtcpReportInterval{5};  // the mean time between two reports; above 200 it counts as 200
    // A server that gets a longer copy of each report on a call, if the phone uses only IPv4. Address 0: there is none.
    RtcpUpdate::Monitor rtcpMonitor;

    bool rsvpEnabled = false;
    bool rsvpGuaranteedService = false;        // asks for "guaranteed service"; false: for "controlled load"
    bool rsvpRetry = false;                    // asks again after a refusal
    std::chrono::seconds rsvpRefreshRate{30};  // how often a reservation is renewed
    // The priority mark for audio whose reservation has failed ("better than best effort"). Since the phone reserves
    // nothing, no audio gets this mark.
    int bbeDscp = 40;

    // If there is no monitor yet, takes the first server of RTCPMON whose address is known. Looks up no names.
    void LoadServerList();
    // Takes what the call server has sent, for streams that begin later. All other values stay.
    void apply(const QosUpdateMsg& update);
};

struct QosInForce {
    std::atomic<int> bbeDscp{0};
    std::atomic<uint32_t> rtcpMonitor{0};  // as RtcpUpdate::Monitor::address; 0: there is none

    void follow(const QosConfig& config) {
        bbeDscp = config.bbeDscp;
        rtcpMonitor = config.rtcpMonitor.address;
    }
};
inline QosInForce qosInForce;
