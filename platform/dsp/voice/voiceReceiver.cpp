#include "platform/dsp/voice/voiceReceiver.h"

#include <speex/speex_jitter.h>

#include <cmath>

using std::chrono::milliseconds;

namespace {

// The buffer stores two numbers with each frame: whether it is the first of a packet, and when that packet arrived.
constexpr uint16_t BEGINS_PACKET = 1;

uint32_t wrappingMilliseconds(SoundTime time) {
    return static_cast<uint32_t>(time.time_since_epoch() / milliseconds(1));
}

int64_t distance(uint32_t from, uint32_t to) {
    return static_cast<int32_t>(to - from);
}

}  // namespace

VoiceReceiver::VoiceReceiver() : m_buffer(jitter_buffer_init(RTP_TICKS_PER_FRAME), jitter_buffer_destroy) {
    // A wider margin would increase the delay, and lower the call quality that the phone reports.
    int32_t margin = RTP_TICKS_PER_FRAME;
    jitter_buffer_ctl(m_buffer.get(), JITTER_BUFFER_SET_MARGIN, &margin);
}

void VoiceReceiver::use(const CodecKind* codec, uint8_t payloadType) {
    m_kind = codec;
    m_payloadType = payloadType;
    m_last.reset();
}

void VoiceReceiver::put(OctetView datagram, SoundTime arrival) {
    const auto packet = RtpPacket::read(datagram);
    if (!m_kind || !packet || packet->payloadType != m_payloadType) {
        ++m_counts.droppedPackets;
        return;
    }
    ++m_counts.packets;
    const Arrival current{packet->ssrc, packet->timestamp, arrival};
    if (continuesStream(*packet))
        measureJitter(current);
    else
        startStream(packet->timestamp);
    m_last = current;
    buffer(*packet, arrival);
}

// Returns false if the SSRC has changed or the timestamps have jumped. The buffer must then be reset, since adapting it
// would take a quarter of a second.
bool VoiceReceiver::continuesStream(const RtpPacket& packet) const {
    return m_last && m_last->ssrc == packet.ssrc &&
           std::abs(distance(m_last->timestamp, packet.timestamp)) <= RTP_CLOCK_RATE;
}

void VoiceReceiver::startStream(uint32_t timestamp) {
    m_lastBufferedTimestamp = timestamp;
    jitter_buffer_reset(m_buffer.get());
    m_codec.emplace(*m_kind);
}

// The formula of RFC 3550, 6.4.1.
void VoiceReceiver::measureJitter(const Arrival& arrival) {
    constexpr double SMOOTHING = 16;
    const double elapsed = std::chrono::duration<double>(arrival.time - m_last->time).count() * RTP_CLOCK_RATE;
    const double deviation = std::abs(elapsed - static_cast<double>(distance(m_last->timestamp, arrival.timestamp)));
    m_jitter += (deviation - m_jitter) / SMOOTHING;
}

// Puts each frame of the packet into the buffer. The packet's timestamp is rounded to a whole number of frames after
// the last packet.
void VoiceReceiver::buffer(const RtpPacket& packet, SoundTime arrival) {
    const double framesSinceLast =
        static_cast<double>(distance(m_lastBufferedTimestamp, packet.timestamp)) / RTP_TICKS_PER_FRAME;
    m_lastBufferedTimestamp += static_cast<uint32_t>(std::lround(framesSinceLast)) * RTP_TICKS_PER_FRAME;
    JitterBufferPacket frame{.timestamp = m_lastBufferedTimestamp,
                             .span = RTP_TICKS_PER_FRAME,
                             .sequence = BEGINS_PACKET,
                             .user_data = wrappingMilliseconds(arrival)};
    for (OctetReader payload(packet.payload); !payload.atEnd();) {
        const OctetView coded =
            payload.remaining() == m_kind->sidOctets ? payload.rest() : payload.take(m_kind->frameOctets);
        if (payload.failed())
            return;
        frame.data = const_cast<char*>(textOf(coded).data());  // the buffer copies it
        frame.len = static_cast<uint32_t>(coded.size());
        jitter_buffer_put(m_buffer.get(), &frame);
        frame.timestamp += RTP_TICKS_PER_FRAME;
        frame.sequence = 0;
    }
}

Frame VoiceReceiver::next(SoundTime now) {
    if (!m_last)
        return {};
    char coded[MAX_CODED_FRAME_LENGTH];
    JitterBufferPacket frame{.data = coded, .len = sizeof coded};
    int32_t offset = 0;
    const bool isAvailable =
        jitter_buffer_get(m_buffer.get(), &frame, RTP_TICKS_PER_FRAME, &offset) == JITTER_BUFFER_OK;
    jitter_buffer_tick(m_buffer.get());
    if (!isAvailable) {
        ++m_counts.concealedFrames;
        return m_codec->decode({});
    }
    ++m_counts.playedFrames;
    if (frame.sequence == BEGINS_PACKET) {
        // 0 if the packet arrived after its frame was due.
        m_counts.lastBufferDelay =
            milliseconds(std::max<int64_t>(0, distance(frame.user_data, wrappingMilliseconds(now))));
        m_totalBufferDelay += m_counts.lastBufferDelay;
        ++m_delayedPackets;
    }
    return m_codec->decode(octetsOf({coded, frame.len}));
}

milliseconds VoiceReceiver::takeMeanBufferDelay() {
    return std::exchange(m_totalBufferDelay, {}) / std::max(1u, std::exchange(m_delayedPackets, 0));
}
