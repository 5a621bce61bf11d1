// Where a phone's speech goes when the server itself is the other side. It plays tones, or returns what it hears.
#pragma once

#include <deque>

#include "tools/callserver/addresses.h"
#include "tools/callserver/eventLoop.h"

// None: no packets are sent. Echo: the phone gets its own packets back, half a second later.
enum class Sound { None, Silence, DialTone, RingBack, BusyTone, TestTone, Echo };

class SoundPort {
public:
    // Takes an even UDP port for RTP, and the next one, on the server's address. Throws if no such pair is free.
    explicit SoundPort(const SocketAddress& server);

    const SocketAddress& address() const { return m_address; }  // where the phone is to send its speech
    void play(Sound sound, const SocketAddress& phone);  // tones are sent in G.711 mu-law, with 20 ms in each packet

private:
    void playFrame(Clock::time_point due);
    void hear();
    void send(uint8_t payloadType, uint32_t timestamp, std::span<const uint8_t> payload);

    SocketAddress m_address, m_phone;
    Descriptor m_rtp, m_rtcp;
    Sound m_sound = Sound::None;
    uint32_t m_samplesPlayed = 0;  // since this sound began
    const Octets m_source = randomOctets(4);
    uint16_t m_sequence = 0;
    uint32_t m_timestamp = 0;             // of the last packet
    std::optional<uint32_t> m_echoShift;  // the difference between the server's timestamps and the phone's
    Subscription m_hearing, m_nextFrame;
    std::deque<Subscription> m_echoes;  // one for each packet that is still to be returned
};
