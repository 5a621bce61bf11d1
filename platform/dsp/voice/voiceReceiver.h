// Turns the packets that arrive, late, twice or never, into an even run of frames.
#pragma once

#include "platform/dsp/voice/codec.h"
#include "platform/dsp/voice/rtpPacket.h"

struct JitterBuffer_;

class VoiceReceiver {
public:
    struct Counts {
        unsigned packets = 0;
        unsigned droppedPackets = 0;  // damaged, or of another payload type
        unsigned playedFrames = 0;
        unsigned concealedFrames = 0;
        std::chrono::milliseconds lastWait{0};
    };

    VoiceReceiver();

    void use(const CodecKind* codec, uint8_t payloadType);  // empties the buffer. Null: all is dropped
    void put(OctetView datagram, SoundTime arrival);        // any octets at all
    Frame next(SoundTime now);

    const Counts& counts() const { return m_counts; }
    std::chrono::milliseconds takeMeanWait();  // of a packet's first frame in the buffer, since the last call
    uint32_t interarrivalJitter() const { return static_cast<uint32_t>(m_jitter); }

private:
    struct Arrival {
        uint32_t source;
        uint32_t timestamp;
        SoundTime time;
    };

    bool continuesStream(const RtpPacket& packet) const;
    void beginStream(uint32_t timestamp);
    void measureJitter(const Arrival& arrival);
    void buffer(const RtpPacket& packet, SoundTime arrival);

    const CodecKind* m_kind = nullptr;
    uint8_t m_payloadType = 0;
    std::unique_ptr<JitterBuffer_, void (*)(JitterBuffer_*)> m_buffer;  // of coded frames
    std::optional<Codec> m_codec;
    std::optional<Arrival> m_last;  // none until the first packet
    uint32_t m_lastStart = 0;       // its timestamp in the buffer

    Counts m_counts;
    double m_jitter = 0;
    std::chrono::milliseconds m_waited{0};
    unsigned m_waits = 0;
};
