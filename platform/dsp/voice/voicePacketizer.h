// Encodes the voice and packs it into RTP packets, even during silence. The caller sends them.
#pragma once

#include "platform/dsp/voice/codec.h"
#include "platform/dsp/voice/rtpPacket.h"

class VoicePacketizer {
public:
    VoicePacketizer();  // SSRC, first sequence number and first timestamp are random

    // Changes the codec; sequence numbers and timestamps continue. Drops audio that does not fill a packet yet. If
    // `codec` is nullptr, no packets are created.
    void use(const CodecKind* codec, uint8_t payloadType, std::chrono::milliseconds packetTime);
    std::vector<uint8_t> take(const Frame& voice);  // returns a packet if this frame completes one
    unsigned packets() const { return m_packets; }  // how many have been created

private:
    std::optional<Codec> m_codec;
    uint32_t m_framesPerPacket = 0;
    RtpPacket m_next;
    OctetWriter m_payload;
    uint32_t m_frames = 0;  // how many frames the payload has so far
    unsigned m_packets = 0;
};
