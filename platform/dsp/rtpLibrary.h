// The board's RTP library: the one voice channel with its socket, codec and jitter buffer.
//
// It sends and plays nothing unasked. Each packet that it has made or received goes to the application, which may
// encipher or decipher it and hands it back.
#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <string>

#include "platform/dsp/frame.h"
#include "platform/network/socketAddress.h"
#include "platform/octets/octetReader.h"

struct RtpParameters {
    std::string codecName;  // "pcmu/8000", "pcma/8000", "G726-32/8000", "G729/8000" or "G722/8000"; else it is silent
    uint8_t sendPayloadType = 0;
    uint8_t receivePayloadType = 0;
    std::chrono::milliseconds packetTime{20};  // 10 to 60
};

struct RtpSessionRecord {
    SocketAddress local;   // port 0: any
    SocketAddress remote;  // port or address 0: nothing is sent. Packets from other addresses than this are dropped
    RtpParameters parameters;
};

struct VoipStatistics {
    std::chrono::milliseconds jitterBufferDelay{0};  // the mean since the last request
    uint32_t interarrivalJitter = 0;                 // as RFC 3550 has it, in timestamp units
};

// Called on the DSP's task, with none of its locks held. The packet lives until they return.
struct RtpCallbacks {
    void (*toNetwork)(OctetView packet) = nullptr;
    void (*fromNetwork)(OctetView packet, SoundTime arrival) = nullptr;
};

inline constexpr int VOICE_CHANNEL = 0;  // the one connection of the hands-free unit (unitLibrary.h)

// A channel is addressed by its connection. False: no such channel, or as said.
void rtp_app_register(RtpCallbacks callbacks);
bool rtp_session_start(int channel, const RtpSessionRecord& record);    // false when the port cannot be had
bool rtp_session_update(int channel, const RtpParameters& parameters);  // false when no session runs
bool rtp_session_stop(int channel);
// For the running session and all later ones. The priority is that of 802.1p.
void rtp_session_preinit_qos_parameters(int priority, int dscp);

void rtp_pkt_send_to_network(int channel, OctetView packet);
// To be played; it may be any octets at all. Without a time it has arrived just now.
void rtp_pkt_send_to_css(int channel, OctetView packet, std::optional<SoundTime> arrival = {});

VoipStatistics rtp_event_getVoipStats(int channel);
std::chrono::milliseconds rtcp_app_get_ip_metrics(int channel);  // the packet time in use
uint32_t rtp_packets_from_strangers(int channel);                // that the session has dropped
