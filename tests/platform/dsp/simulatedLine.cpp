#include "tests/platform/dsp/simulatedLine.h"

SimulatedLine::SimulatedLine(const char* codec, std::chrono::milliseconds packetTime) {
    sender->use(CodecKind::named(codec), 0, packetTime);
    receiver.use(CodecKind::named(codec), 0);
}

Sound SimulatedLine::carry(SoundView said, size_t frames) {
    Sound heard;
    for (size_t i = 0; i < frames; ++i) {
        m_now += FRAME_TIME;
        for (; !m_underWay.empty() && m_underWay.begin()->first <= m_now; m_underWay.erase(m_underWay.begin()))
            receiver.put(m_underWay.begin()->second, m_underWay.begin()->first);
        append(heard, receiver.next(m_now));
        Packet packet = sender->take(frameOf(said, i));
        if (packet.empty())
            continue;
        sent.push_back(packet);
        if (!std::bernoulli_distribution(loss)(m_chance))
            m_underWay.emplace(m_now + std::chrono::milliseconds(1 + m_chance() % (jitter + 1)), std::move(packet));
    }
    return heard;
}

double SimulatedLine::lostShare() const {
    return 1 - static_cast<double>(receiver.counts().packets + m_underWay.size()) / static_cast<double>(sent.size());
}

double SimulatedLine::concealedShare() const {
    const VoiceReceiver::Counts& counts = receiver.counts();
    return static_cast<double>(counts.concealedFrames) / (counts.concealedFrames + counts.playedFrames);
}
