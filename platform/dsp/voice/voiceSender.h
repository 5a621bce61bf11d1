// Makes RTP packets from the voice, also from silence. The caller sends them.
#pragma once

#include "platform/dsp/voice/codec.h"
#include "platform/dsp/voice/rtpPacket.h"

class VoiceSender {
public:
    VoiceSender();  // source id, first sequence number and first timestamp are random

    // Changes the codec; sequence numbers and timestamps go on. Sound that does not fill a packet yet is dropped.
    // Without a codec, no packets are made.
    void use(const CodecKind* codec, uint8_t payloadType, std::chrono::milliseconds packetTime);
    std::vector<uint8_t> take(const Frame& voice);  // the packet that this frame completes; empty: none yet
    unsigned packets() const { return m_packets; }  // how many packets it has made so far

private:
    std::optional<Codec> m_codec;
    uint32_t m_framesPerPacket = 0;
    RtpPacket m_next;
    OctetWriter m_payload;
    uint32_t m_frames = 0;  // how many frames the payload has so far
    unsigned m_packets = 0;
};
