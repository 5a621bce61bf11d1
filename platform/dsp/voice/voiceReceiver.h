// The jitter buffer and decoder: turns received packets, which may be late, duplicated or lost, into a steady sequence
// of frames.
#pragma once

#include "platform/dsp/voice/codec.h"
#include "platform/dsp/voice/rtpPacket.h"

struct JitterBuffer_;

class VoiceReceiver {
public:
    struct Counts {                    // not reset by use()
        unsigned packets = 0;          // including late and duplicate ones, but not the dropped ones
        unsigned droppedPackets = 0;   // malformed, with another payload type, or received without a codec
        unsigned playedFrames = 0;     // without the concealed ones
        unsigned concealedFrames = 0;  // replaced, because their packet was lost or late
        std::chrono::milliseconds lastBufferDelay{0};  // the buffer delay of the last played packet
    };

    VoiceReceiver();

    // Clears the buffer, and changes the codec. If it is nullptr, put() drops all packets.
    void use(const CodecKind* codec, uint8_t payloadType);
    void put(OctetView datagram, SoundTime arrival);
    // Returns the frame to play now, or silence before the first packet. Call every 10 ms.
    Frame next(SoundTime now);

    const Counts& counts() const { return m_counts; }
    // Returns the mean buffer delay of the packets played since the last call, or 0 if there were none.
    std::chrono::milliseconds takeMeanBufferDelay();
    uint32_t interarrivalJitter() const { return static_cast<uint32_t>(m_jitter); }  // in units of the RTP timestamp

private:
    struct Arrival {
        uint32_t ssrc;
        uint32_t timestamp;
        SoundTime time;
    };

    bool continuesStream(const RtpPacket& packet) const;
    void startStream(uint32_t timestamp);
    void measureJitter(const Arrival& arrival);
    void buffer(const RtpPacket& packet, SoundTime arrival);

    const CodecKind* m_kind = nullptr;
    uint8_t m_payloadType = 0;
    std::unique_ptr<JitterBuffer_, void (*)(JitterBuffer_*)> m_buffer;  // holds coded frames
    std::optional<Codec> m_codec;
    std::optional<Arrival> m_last;         // the last packet
    uint32_t m_lastBufferedTimestamp = 0;  // of the last packet, rounded to whole frames

    Counts m_counts;
    double m_jitter = 0;
    std::chrono::milliseconds m_totalBufferDelay{0};
    unsigned m_delayedPackets = 0;  // how many packets m_totalBufferDelay includes
};
