#include "application/uimgr/hiddenSequence.h"

#include "core/keyCodes.h"

namespace {
constexpr std::chrono::seconds PATIENCE{6};
constexpr size_t LONGEST_CODE = 7;
}  // namespace

void HiddenSequence::begin(Clock::time_point now) {
    m_running = true;
    m_end = now + PATIENCE;
    m_digits.clear();
}

bool HiddenSequence::take(int keyCode, Clock::time_point now) {
    m_opened = CraftDoor::none;
    if (!m_running)
        return false;
    const bool isDigit = keyCode >= KEY_NUM_0 && keyCode <= KEY_NUM_9;
    const bool belongs = isDigit ? m_digits.size() < LONGEST_CODE : keyCode == KEY_Pound;
    if (now >= m_end || !belongs) {
        m_running = false;
        return false;
    }
    if (isDigit) {
        m_digits += static_cast<char>('0' + keyIndex(keyCode));
        m_end = now + PATIENCE;
    } else {
        m_running = false;
        m_opened = craftDoorOf(m_digits);
    }
    return true;
}
