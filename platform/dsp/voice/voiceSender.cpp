#include "platform/dsp/voice/voiceSender.h"

#include <random>

VoiceSender::VoiceSender() {
    std::random_device chance;
    // The first number is below 32768. So it cannot roll over while the far end may still miss the first packets, and
    // SRTP has the same count of roll-overs at both ends.
    const auto sequence = static_cast<uint16_t>(chance() & 0x7FFF);
    m_next = {.marker = true, .sequence = sequence, .timestamp = chance(), .source = chance()};
}

void VoiceSender::use(const CodecKind* codec, uint8_t payloadType, std::chrono::milliseconds packetTime) {
    m_codec.reset();
    if (codec)
        m_codec.emplace(*codec);
    m_next.payloadType = payloadType;
    m_next.timestamp += std::exchange(m_frames, 0) * TIMESTAMPS_PER_FRAME;
    m_payload = {};
    m_framesPerPacket = static_cast<uint32_t>(packetTime / FRAME_TIME);
}

std::vector<uint8_t> VoiceSender::take(const Frame& voice) {
    if (!m_codec)
        return {};
    m_payload.append(m_codec->encode(voice));
    if (++m_frames < m_framesPerPacket)
        return {};
    const std::vector<uint8_t> payload = m_payload.take();
    RtpPacket packet = m_next;
    packet.payload = payload;
    m_next.marker = false;
    ++m_next.sequence;
    m_next.timestamp += std::exchange(m_frames, 0) * TIMESTAMPS_PER_FRAME;
    ++m_packets;
    return packet.octets();
}
