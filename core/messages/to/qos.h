// Messages to "tQOS", which reports on the quality of a call.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

struct MediaStreamMsg {
    std::string remoteAddress;  // an IPv4 address can also stand as ::ffff:a.b.c.d
    uint16_t remotePort = 0;    // both ports are those of RTP. 0: the phone only receives
    uint16_t localPort = 0;     // 0: the phone only sends
    uint32_t format = 0;        // a number of manager/audio/audio/audioFormats.h
    uint32_t session = 0;       // the audio manager's number for the stream
    bool pushed = false;        // pushed audio (audioPush.h), not a call: the RTCP monitor gets no reports on it
};
inline constexpr MessageKind<MediaStreamMsg> MEDIA_STREAM_STARTED{mtQOS, stCALLSETUP};
// The sender must hold the semaphore srtpSem(). The receiver gives it back when it has deleted the stream's crypto
// contexts.
inline constexpr MessageKind<MediaStreamMsg> MEDIA_STREAM_STOPPED{mtQOS, stCALLTEARDOWN};

// How the call server wants the quality of calls to be reported, from the next stream on. In all these structs, a
// member without a value changes nothing.
struct RtcpUpdate {
    struct Monitor {
        uint32_t address = 0;  // of IPv4, the first octet the most significant; 0: the monitor stays
        uint16_t port = 0;
    };
    std::optional<bool> enabled = {};           // false: the phone sends no reports at all, and reads none
    std::optional<uint16_t> reportPeriod = {};  // seconds; 0 changes nothing
    std::optional<Monitor> monitor = {};
};

// The phone reserves no bandwidth: its reports only tell whether RSVP is enabled.
struct RsvpUpdate {
    std::optional<bool> enabled = {};
    std::optional<uint16_t> refreshRate = {};  // seconds; 0 changes nothing
    std::optional<bool> retryOnFailure = {};
    bool guaranteedService = false;  // counts in every update. False: controlled load
};

struct QosUpdateMsg {
    std::optional<RtcpUpdate> rtcp = {};
    std::optional<RsvpUpdate> rsvp = {};
    std::optional<uint16_t> bestEffortDscp = {};  // for audio whose reservation has failed; only SNMP reads it
};
inline constexpr MessageKind<QosUpdateMsg> QOS_UPDATE{mtQOS, stQOSUPDATE};
