// A jitter buffer in software: received packets in the order of their sequence numbers. For one task.
//
// No stream of the phone uses it: the DSP has its own.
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
    bool repeated = false;  // it stands in for one that is missing
};

class jitterBufferList {
public:
    // False for a duplicate, and for one that is late, unless so many are in a row that the stream has begun anew.
    bool Insert(JitterNode node);
    // Repeats the last one while a gap may still fill. Null when the list is empty; good until the next call.
    const JitterNode* getNextForPlaying();
    size_t size() const { return m_nodes.size(); }

private:
    std::map<uint16_t, JitterNode> m_nodes;
    std::optional<JitterNode> m_playing;
    int m_waits = 0;  // for the present gap
    int m_rejections = 0;
};
