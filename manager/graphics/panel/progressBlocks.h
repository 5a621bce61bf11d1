// The row of blocks that moves while the user waits. It grows by one block at each step. Once it is full, it loses its
// first blocks one after the other; then it begins anew.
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
    int first() const { return m_first; }  // the first and the last block that show
    int last() const { return m_last; }    // below first(): no block shows

private:
    int m_first = 0;
    int m_last = 0;
};
