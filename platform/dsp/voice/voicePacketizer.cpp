#include "platform/dsp/voice/voicePacketizer.h"

#include <random>

VoicePacketizer::VoicePacketizer() {
    std::random_device random;
    // Below 32768, so that the sequence number does not wrap around while the far end may still miss the first packets.
    // Otherwise the SRTP rollover counters of both ends could differ.
    const auto sequence = static_cast<uint16_t>(random() & 0x7FFF);
    m_next = {.marker = true, .sequence = sequence, .timestamp = random(), .ssrc = random()};
}

void VoicePacketizer::use(const CodecKind* codec, uint8_t payloadType, std::chrono::milliseconds packetTime) {
    m_codec.reset();
    if (codec)
        m_codec.emplace(*codec);
    m_next.payloadType = payloadType;
    m_next.timestamp += std::exchange(m_frames, 0) * RTP_TICKS_PER_FRAME;
    m_payload = {};
    m_framesPerPacket = static_cast<uint32_t>(packetTime / FRAME_TIME);
}

std::vector<uint8_t> VoicePacketizer::take(const Frame& voice) {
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
    m_next.timestamp += std::exchange(m_frames, 0) * RTP_TICKS_PER_FRAME;
    ++m_packets;
    return packet.octets();
}
