#include "application/uimgr/hiddenSequence.h"

#include "application/uimgr/services/uiMgr.h"
#include "core/keys/keyCodes.h"

namespace {
constexpr std::chrono::seconds PATIENCE{6};
constexpr size_t LONGEST_CODE = 7;
}  // namespace

void HiddenSequence::begin(Clock::time_point now) {
    CUIMgr::getInstance()->setHiddenSeqPending(true);
    m_end = now + PATIENCE;
    m_digits.clear();
}

bool HiddenSequence::take(int keyCode, Clock::time_point now) {
    CUIMgr& manager = *CUIMgr::getInstance();
    const bool running = manager.hiddenSeqPending && manager.craftAccess && now < m_end;
    if (running && keyCode >= KEY_NUM_0 && keyCode <= KEY_NUM_9) {
        if (m_digits.size() <= LONGEST_CODE)  // one digit more than that, so that a code that is too long is wrong
            m_digits += static_cast<char>('0' + keyIndex(keyCode));
        m_end = now + PATIENCE;
        return true;
    }
    manager.setHiddenSeqPending(false);
    if (!running || keyCode != KEY_Pound)
        return false;
    manager.lookForHKseq(m_digits);
    return true;
}
