// The row of blocks that moves while the user waits. It grows by one block per step. When it is full, it loses its
// first blocks one by one, and then starts again.
#pragma once

class ProgressBlocks {
public:
    static constexpr int LAST = 19;  // blocks are numbered from 0

    void step() {
        if (m_first == 0 && m_last < LAST)
            ++m_last;
        else if (m_first <= m_last)
            ++m_first;
        else
            m_first = m_last = 0;
    }
    int first() const { return m_first; }  // the first and the last visible block
    int last() const { return m_last; }    // below first() if no block is visible

private:
    int m_first = 0;
    int m_last = 0;
};
