// Messages to "tQOS", which reports on the quality of a call.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

struct MediaStreamMsg {
    std::string remoteAddress;  // an IPv4 one in its mapped form, unless the phone speaks IPv4 only
    uint16_t remotePort = 0;
    uint16_t localPort = 0;
    uint32_t format = 0;   // manager/audio/audio/audioFormats.h
    uint32_t session = 0;  // of the audio manager
    bool pushed = false;   // no call: nothing is reserved for it, and no monitor hears of it
};
inline constexpr MessageKind<MediaStreamMsg> MEDIA_STREAM_STARTED{mtQOS, stCALLSETUP};
// "tAudio" has taken srtpSem() for it. The receiver deletes the stream's crypto contexts and gives that back.
inline constexpr MessageKind<MediaStreamMsg> MEDIA_STREAM_STOPPED{mtQOS, stCALLTEARDOWN};

// What the call server wants. What it leaves out stays as it is.
struct RtcpUpdate {
    struct Monitor {
        uint32_t address = 0;
        uint16_t port = 0;
    };
    std::optional<bool> enabled = {};
    std::optional<uint16_t> reportPeriod = {};  // seconds
    std::optional<Monitor> monitor = {};
};

struct RsvpUpdate {
    std::optional<bool> enabled = {};
    std::optional<uint16_t> refreshRate = {};  // seconds
    std::optional<bool> retryOnFailure = {};
    bool guaranteedService = false;  // else controlled load
};

struct QosUpdateMsg {
    std::optional<RtcpUpdate> rtcp = {};
    std::optional<RsvpUpdate> rsvp = {};
    std::optional<uint16_t> bestEffortDscp = {};
};
inline constexpr MessageKind<QosUpdateMsg> QOS_UPDATE{mtQOS, stQOSUPDATE};
