// The board's RTP library. It has one voice channel with a socket, a codec and a jitter buffer.
//
// It hands each packet that it has made or received to the application. The application encrypts or decrypts the packet
// and gives it back; only then is it sent or played.
#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <string>

#include "platform/dsp/frame.h"
#include "platform/network/socketAddress.h"
#include "platform/octets/octetReader.h"

struct RtpParameters {
    // "pcmu/8000", "pcma/8000", "G726-32/8000", "G729/8000" or "G722/8000". With another name the session is silent.
    std::string codecName;
    uint8_t sendPayloadType = 0;
    uint8_t receivePayloadType = 0;
    std::chrono::milliseconds packetTime{20};  // the sound in one packet: 10, 20 ... 60 ms
};

struct RtpSessionRecord {
    SocketAddress local;  // with port 0, any free port is taken
    // Where packets go. Packets from another IP address are dropped; the port that they come from does not matter. With
    // port or address 0 nothing is sent. With address 0, packets from everywhere are taken.
    SocketAddress remote;
    RtpParameters parameters;
};

struct VoipStatistics {
    std::chrono::milliseconds jitterBufferDelay{0};  // the mean since the last query
    uint32_t interarrivalJitter = 0;                 // as defined by RFC 3550, in units of the RTP timestamp
};

// The DSP's task calls these without holding a lock. The packet is valid only until they return.
struct RtpCallbacks {
    void (*toNetwork)(OctetView packet) = nullptr;
    void (*fromNetwork)(OctetView packet, SoundTime arrival) = nullptr;
};

// `channel` is the id of the hands-free unit's connection (unitLibrary.h), which is always VOICE_CHANNEL. For any other
// channel the functions do nothing, and answer false or zeros.
inline constexpr int VOICE_CHANNEL = 0;

void rtp_app_register(RtpCallbacks callbacks);
// Ends a running session first. False, with errno, when there is no socket, mostly since its port is taken.
bool rtp_session_start(int channel, const RtpSessionRecord& record);
bool rtp_session_update(int channel, const RtpParameters& parameters);  // false when no session runs
bool rtp_session_stop(int channel);                                     // true also when no session runs
// Marks the packets of the running session and of all later ones with the 802.1p priority and the DSCP.
void rtp_session_preinit_qos_parameters(int priority, int dscp);

void rtp_pkt_send_to_network(int channel, OctetView packet);  // does nothing while no session runs
// Hands a received packet to the jitter buffer, which plays it in its turn. It is dropped when it is damaged or has
// another payload type than `receivePayloadType`. Without a time of arrival, it has arrived just now.
void rtp_pkt_send_to_css(int channel, OctetView packet, std::optional<SoundTime> arrival = {});

VoipStatistics rtp_event_getVoipStats(int channel);
std::chrono::milliseconds rtcp_app_get_ip_metrics(int channel);  // the packet time in use; 0 while no session runs
// How many packets the socket of the session has dropped. Nearly all have come from other addresses; for a few the
// socket had no room.
uint32_t rtp_packets_from_strangers(int channel);
