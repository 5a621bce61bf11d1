// The board's RTP library, with one voice channel: a socket, a codec and a jitter buffer.
//
// It passes each packet to the application before sending or playing it. The application encrypts or decrypts the
// packet, and returns it by rtp_pkt_send_to_network or rtp_pkt_send_to_css.
#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <string>

#include "platform/dsp/frame.h"
#include "platform/network/socketAddress.h"
#include "platform/octets/octetReader.h"

struct RtpParameters {
    // "pcmu/8000", "pcma/8000", "G726-32/8000", "G729/8000" or "G722/8000". With any other name the session is silent.
    std::string codecName;
    uint8_t sendPayloadType = 0;
    uint8_t receivePayloadType = 0;
    std::chrono::milliseconds packetTime{20};  // the audio per packet: 10, 20 ... 60 ms
};

struct RtpSessionRecord {
    SocketAddress local;  // with port 0, a free port is chosen
    // The destination of the packets. Received packets are dropped if they come from another IP address; their source
    // port does not matter. With port or address 0, nothing is sent. With address 0, packets from any address are
    // accepted.
    SocketAddress remote;
    RtpParameters parameters;
};

struct VoipStatistics {
    std::chrono::milliseconds jitterBufferDelay{0};  // the mean since the last query
    uint32_t interarrivalJitter = 0;                 // as defined by RFC 3550, in units of the RTP timestamp
};

// Called by the DSP's task, without a lock. The packet is valid only during the call.
struct RtpCallbacks {
    void (*toNetwork)(OctetView packet) = nullptr;
    void (*fromNetwork)(OctetView packet, SoundTime arrival) = nullptr;
};

// `channel` is the id of the hands-free unit's connection (unitLibrary.h), which is always VOICE_CHANNEL. For any other
// channel the functions do nothing, and return false or zeros.
inline constexpr int VOICE_CHANNEL = 0;

void rtp_app_register(RtpCallbacks callbacks);
// Stops a running session first. Returns false and sets errno if the socket cannot be opened, usually because its port
// is in use.
bool rtp_session_start(int channel, const RtpSessionRecord& record);
bool rtp_session_update(int channel, const RtpParameters& parameters);  // returns false without a session
bool rtp_session_stop(int channel);                                     // returns true even without a session
// Sets the 802.1p priority and the DSCP for the packets of the running session and of all later ones.
void rtp_session_preinit_qos_parameters(int priority, int dscp);

void rtp_pkt_send_to_network(int channel, OctetView packet);  // does nothing without a session
// Puts a received packet into the jitter buffer. Drops packets that are malformed or have another payload type than
// `receivePayloadType`. Without `arrival`, the packet is treated as just received.
void rtp_pkt_send_to_css(int channel, OctetView packet, std::optional<SoundTime> arrival = {});

VoipStatistics rtp_event_getVoipStats(int channel);
std::chrono::milliseconds rtcp_app_get_ip_metrics(int channel);  // the current packet time; 0 without a session
// Returns how many packets the session's socket has dropped: nearly all because they came from other addresses, a few
// because the socket's buffer was full.
uint32_t rtp_dropped_packets(int channel);
