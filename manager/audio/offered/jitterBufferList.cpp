/*
 * Keeps waiting packets in a map sorted by sequence number. The packet last played links both
 * methods: Insert() judges lateness by it, and getNextForPlaying() looks for its successor.
 */
#include "manager/audio/offered/jitterBufferList.h"

namespace {

constexpr int MAX_WAITS = 5, MAX_REJECTIONS = 5;
constexpr int UNDERRUN = 2 * MAX_WAITS;  // do not wait for missing packets after an underrun

// The signed casts let the counters wrap: sequence 2 after 65535 gives 3, which is not late.
bool isLate(const JitterNode& node, const JitterNode& playing) {
    return static_cast<int16_t>(node.sequence - playing.sequence) < 0 ||
           static_cast<int32_t>(node.timestamp - playing.timestamp) <= 0;
}

}  // namespace

bool jitterBufferList::Insert(JitterNode node) {
    const bool continues = m_playing && m_playing->ssrc == node.ssrc;
    if (continues && node.sequence == m_playing->sequence)
        return false;
    if (!continues || !isLate(node, *m_playing))
        m_rejections = 0;
    else if (++m_rejections <= MAX_REJECTIONS)
        return false;
    return m_nodes.emplace(node.sequence, std::move(node)).second;
}

const JitterNode* jitterBufferList::getNextForPlaying() {
    if (m_nodes.empty()) {
        m_waits = UNDERRUN;
        return nullptr;
    }
    auto next = m_playing ? m_nodes.upper_bound(m_playing->sequence) : m_nodes.end();
    if (next == m_nodes.end()) {
        // No higher number waits, as at the start or after a wrap, so play the lowest.
        next = m_nodes.begin();
    } else if (m_waits < MAX_WAITS && next->first - m_playing->sequence > m_waits + 1) {
        // Playing 10 with 13 next repeats packet 10 twice, once for each missing number, then
        // plays 13.
        ++m_waits;
        m_playing->repeated = true;
        return &*m_playing;
    }
    m_waits = 0;
    m_playing = std::move(m_nodes.extract(next).mapped());
    return &*m_playing;
}
