#include "application/uimgr/hiddenSequence.h"

#include "core/keyCodes.h"
#include "manager/data/CDataMgr.h"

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
    m_opened = NONE;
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
        m_opened = lookForHKseq(m_digits);
    }
    return true;
}

HiddenSequence::Door HiddenSequence::lookForHKseq(const std::string& code) {
    CDataMgr& settings = *CDataMgr::getInstance();
    if (code.empty())
        return NONE;  // a code that is not set opens nothing
    if (code == settings.getValue_str(eDATA_NVPROCPSWD))
        return CRAFT;
    return settings.getValue_ushort(eDATA_VPNPROC) != 0 && code == settings.getValue_str(eDATA_VPNCODE) ? VPN : NONE;
}
