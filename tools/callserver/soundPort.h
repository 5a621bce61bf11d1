// The server's own end of a phone's audio: it plays the tones of a call's progress, or returns what it hears.
#pragma once

#include <deque>

#include "tools/callserver/addresses.h"
#include "tools/callserver/eventLoop.h"

enum class Sound { None, Silence, DialTone, RingBack, BusyTone, TestTone, Echo };  // None: no packets

class SoundPort {
public:
    explicit SoundPort(const SocketAddress& server);  // takes an even port and the next one

    const SocketAddress& address() const { return m_address; }
    void play(Sound sound, const SocketAddress& phone);  // all but the echo in G.711 mu-law, 20 ms a packet

private:
    void playFrame(Clock::time_point due);
    void hear();
    void send(uint8_t payloadType, uint32_t timestamp, std::span<const uint8_t> payload);

    SocketAddress m_address, m_phone;
    Descriptor m_rtp, m_rtcp;
    Sound m_sound = Sound::None;
    uint32_t m_samplesPlayed = 0;  // of this sound
    const Octets m_source = randomOctets(4);
    uint16_t m_sequence = 0;
    uint32_t m_timestamp = 0;             // of the last packet
    std::optional<uint32_t> m_echoShift;  // from the phone's timestamps to the server's
    Subscription m_hearing, m_nextFrame;
    std::deque<Subscription> m_echoes;
};
