// Which blocks of a waiting phone show: one more at a time from the first, then one fewer until none is left.
#pragma once

class ProgressBlocks {
public:
    static constexpr int LAST = 19;

    void step() {
        if (m_first == 0 && m_last < LAST)
            ++m_last;
        else if (m_first <= m_last)
            ++m_first;
        else
            m_first = m_last = 0;
    }
    int first() const { return m_first; }
    int last() const { return m_last; }  // below first() when none shows

private:
    int m_first = 0;
    int m_last = 0;
};
