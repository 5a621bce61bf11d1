// The RTP endpoint for media between a phone and the server itself: plays tones, or echoes the phone's audio.
#pragma once

#include <deque>

#include "tools/callserver/addresses.h"
#include "tools/callserver/eventLoop.h"

// None sends no packets. Echo returns the phone's packets after half a second.
enum class Sound { None, Silence, DialTone, RingBack, BusyTone, TestTone, Echo };

class SoundPort {
public:
    // Binds an even UDP port for RTP and the next one for RTCP, on the server's address. Throws if no pair is free.
    explicit SoundPort(const SocketAddress& server);

    const SocketAddress& address() const { return m_address; }  // for RTP from the phone
    void play(Sound sound, const SocketAddress& phone);         // tones are sent as G.711 mu-law, with 20 ms per packet

private:
    void playFrame(Clock::time_point due);
    void receive();
    void send(uint8_t payloadType, uint32_t timestamp, std::span<const uint8_t> payload);

    SocketAddress m_address, m_phone;
    Descriptor m_rtp, m_rtcp;
    Sound m_sound = Sound::None;
    uint32_t m_samplesPlayed = 0;  // of the current sound
    const Octets m_ssrc = randomOctets(4);
    uint16_t m_sequence = 0;
    uint32_t m_timestamp = 0;                       // of the previous packet
    std::optional<uint32_t> m_echoTimestampOffset;  // the difference between the server's timestamps and the phone's
    Subscription m_receiving, m_nextFrame;
    std::deque<Subscription> m_echoes;  // the timers of the packets to return
};
