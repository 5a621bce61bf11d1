/*
 * Collects the digits typed after start() and passes them to CUIMgr on "#". The sequence runs only
 * while the pending flag in CUIMgr, the screen's craft access and the deadline all allow it.
 */
#include "application/uimgr/hiddenSequence.h"

#include "application/uimgr/services/uiMgr.h"
#include "core/keys/keyCodes.h"

namespace {
constexpr std::chrono::seconds TIMEOUT{6};
// handle() stores up to eight digits; further ones are swallowed but not stored.
constexpr size_t MAX_CODE_LENGTH = 7;
}  // namespace

void HiddenSequence::start(Clock::time_point now) {
    CUIMgr::getInstance()->setHiddenSeqPending(true);
    m_deadline = now + TIMEOUT;
    m_digits.clear();
}

bool HiddenSequence::handle(int keyCode, Clock::time_point now) {
    CUIMgr& manager = *CUIMgr::getInstance();
    const bool running = manager.hiddenSeqPending && manager.craftAccess && now < m_deadline;
    if (running && keyCode >= KEY_NUM_0 && keyCode <= KEY_NUM_9) {
        // Stores one digit more than that, so that a longer code is not truncated to a valid one.
        if (m_digits.size() <= MAX_CODE_LENGTH)
            m_digits += static_cast<char>('0' + keyIndex(keyCode));
        m_deadline = now + TIMEOUT;
        return true;
    }
    manager.setHiddenSeqPending(false);
    if (!running || keyCode != KEY_Pound)
        return false;
    manager.lookForHKseq(m_digits);
    return true;
}
