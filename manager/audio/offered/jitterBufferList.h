// A jitter buffer in software: it keeps received packets in the order of their sequence numbers. It has no lock.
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
    bool repeated = false;  // the packet is played once more, in place of a missing one
};

class jitterBufferList {
public:
    // False: the packet is a duplicate or too late, and is not taken. After five late packets in a row the next one is
    // taken all the same, since the stream may have begun anew.
    bool Insert(JitterNode node);
    // Takes the packet to play now out of the list. While a missing one may still come, repeats the packet before.
    // Null: the list is empty. The pointer is valid until the next call.
    const JitterNode* getNextForPlaying();
    size_t size() const { return m_nodes.size(); }

private:
    std::map<uint16_t, JitterNode> m_nodes;
    std::optional<JitterNode> m_playing;
    int m_waits = 0;       // how often the missing packet has been waited for
    int m_rejections = 0;  // packets refused in a row
};
