// Makes a steady sequence of frames from received packets, which may come late, twice or not at all (a jitter buffer).
#pragma once

#include "platform/dsp/voice/codec.h"
#include "platform/dsp/voice/rtpPacket.h"

struct JitterBuffer_;

class VoiceReceiver {
public:
    struct Counts {                             // since the receiver was made; use() does not reset them
        unsigned packets = 0;                   // with late and double ones, but without the dropped ones
        unsigned droppedPackets = 0;            // damaged, of another payload type, or without a codec
        unsigned playedFrames = 0;              // without the concealed ones
        unsigned concealedFrames = 0;           // made up, because no packet was there in time
        std::chrono::milliseconds lastWait{0};  // in the buffer, of the packet that was played last
    };

    VoiceReceiver();

    void use(const CodecKind* codec, uint8_t payloadType);  // empties the buffer. Null: drops all packets
    void put(OctetView datagram, SoundTime arrival);
    // The frame to be played now, which is silent before the first packet. Call it every 10 ms.
    Frame next(SoundTime now);

    const Counts& counts() const { return m_counts; }
    // The mean wait in the buffer of the packets played since the last takeMeanWait(). 0: there were none.
    std::chrono::milliseconds takeMeanWait();
    uint32_t interarrivalJitter() const { return static_cast<uint32_t>(m_jitter); }  // in units of the RTP timestamp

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
    std::unique_ptr<JitterBuffer_, void (*)(JitterBuffer_*)> m_buffer;  // holds coded frames
    std::optional<Codec> m_codec;
    std::optional<Arrival> m_last;  // the last packet; none before the first
    uint32_t m_lastStart = 0;       // the timestamp under which the buffer has the last packet

    Counts m_counts;
    double m_jitter = 0;
    std::chrono::milliseconds m_waited{0};
    unsigned m_waits = 0;
};
