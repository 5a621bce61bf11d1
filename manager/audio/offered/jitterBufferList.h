// A software jitter buffer, which orders received packets by their sequence numbers. Not thread-safe.
//
// Currently unused: the DSP has its own jitter buffer.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <vector>

struct JitterNode {
    uint16_t sequence = 0;
    uint32_t timestamp = 0;
    uint32_t ssrc = 0;
    std::vector<uint8_t> data;
    bool repeated = false;  // played again in place of a missing packet
};

class jitterBufferList {
public:
    // Returns false and drops the packet if it is a duplicate or too late. After five late packets in a row, the next
    // one is accepted, since the stream may have restarted.
    bool Insert(JitterNode node);
    // Removes and returns the packet to play next. While a missing packet may still arrive, returns the previous packet
    // again. Returns nullptr if the list is empty. The pointer is valid until the next call.
    const JitterNode* getNextForPlaying();
    size_t size() const { return m_nodes.size(); }

private:
    std::map<uint16_t, JitterNode> m_nodes;
    std::optional<JitterNode> m_playing;
    int m_waits = 0;       // how often playback has waited for the missing packet
    int m_rejections = 0;  // late packets dropped in a row
};
