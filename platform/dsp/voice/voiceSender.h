// Makes the packets of the voice that is sent. Silence is never suppressed.
#pragma once

#include "platform/dsp/voice/codec.h"
#include "platform/dsp/voice/rtpPacket.h"

class VoiceSender {
public:
    VoiceSender();  // with a source, a sequence number and a timestamp drawn by chance

    // Those three go on. Null: nothing is sent.
    void use(const CodecKind* codec, uint8_t payloadType, std::chrono::milliseconds packetTime);
    std::vector<uint8_t> take(const Frame& voice);  // a packet when this frame completes one, else empty
    unsigned packets() const { return m_packets; }

private:
    std::optional<Codec> m_codec;
    uint32_t m_framesPerPacket = 0;
    RtpPacket m_next;
    OctetWriter m_payload;
    uint32_t m_frames = 0;  // in the payload
    unsigned m_packets = 0;
};
