// Messages to "tQOS", which reports the quality of calls.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

struct MediaStreamMsg {
    std::string remoteAddress;  // may be an IPv4-mapped address: ::ffff:a.b.c.d
    uint16_t remotePort = 0;    // the RTP port; 0: the phone only receives
    uint16_t localPort = 0;     // the RTP port; 0: the phone only sends
    uint32_t format = 0;        // a number from manager/audio/audio/audioFormats.h
    uint32_t session = 0;       // the audio manager's number of the stream
    bool pushed = false;        // pushed audio (audioPush.h) instead of a call: not reported to the RTCP monitor
};
inline constexpr MessageKind<MediaStreamMsg> MEDIA_STREAM_STARTED{mtQOS, stCALLSETUP};
// The sender must have taken srtpSem(). The receiver gives it after it has deleted the stream's crypto contexts.
inline constexpr MessageKind<MediaStreamMsg> MEDIA_STREAM_STOPPED{mtQOS, stCALLTEARDOWN};

// How the call server wants call quality to be reported, from the next stream on. In all these structs, std::nullopt
// leaves a setting unchanged.
struct RtcpUpdate {
    struct Monitor {
        uint32_t address = 0;  // IPv4, in host byte order; 0 leaves the monitor unchanged
        uint16_t port = 0;
    };
    std::optional<bool> enabled = {};           // false: the phone neither sends nor reads reports
    std::optional<uint16_t> reportPeriod = {};  // seconds; 0 changes nothing
    std::optional<Monitor> monitor = {};
};

// The phone never reserves bandwidth: its reports only show whether RSVP is enabled.
struct RsvpUpdate {
    std::optional<bool> enabled = {};
    std::optional<uint16_t> refreshRate = {};  // seconds; 0 changes nothing
    std::optional<bool> retryOnFailure = {};
    bool guaranteedService = false;  // applies with every update; false means controlled load
};

struct QosUpdateMsg {
    std::optional<RtcpUpdate> rtcp = {};
    std::optional<RsvpUpdate> rsvp = {};
    std::optional<uint16_t> bestEffortDscp = {};  // for audio whose reservation has failed; read only by SNMP
};
inline constexpr MessageKind<QosUpdateMsg> QOS_UPDATE{mtQOS, stQOSUPDATE};
