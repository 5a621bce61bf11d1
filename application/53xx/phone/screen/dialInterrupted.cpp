#include "application/53xx/phone/screen/dialInterrupted.h"

#include <mutex>
#include <utility>

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/alert.h"
#include "core/messages/to/phone.h"
#include "manager/resources/texts/textIds.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {
constexpr int SECONDS_SHOWN = 20;
constexpr int CANCEL_KEY = 1;
}  // namespace

CphintrptScreen& CphintrptScreen::GetInstance() {
    static NeverDestroyed<CphintrptScreen> screen;
    return *screen;
}

CphintrptScreen::CphintrptScreen() : m_screen(std::make_shared<CStatusAppScreen>()) {
    m_screen->setDialOut(true);
    m_screen->setSKs(CANCEL_KEY, SK_CANCEL);
    m_screen->setKeyHandler([this](int keyClass, int id) {
        if (keyClass == KEY_CLASS_NAVIGATION && id == keyIndex(KEY_NavOk))
            sendToTask(TASK_ALERT, ALERT_ERROR_TONE);
        else if (keyClass == KEY_CLASS_SOFT && id == CANCEL_KEY)
            close();
    });
}

void CphintrptScreen::setPending(const std::u16string& name, const std::u16string& number) {
    std::lock_guard lock(m_mutex);
    m_name = name;
    m_number = number;
}

void CphintrptScreen::show(Reason reason) {
    std::lock_guard lock(m_mutex);
    m_asksForHandset = reason == Reason::handsetNeeded;
    m_shownUntil = std::chrono::seconds(SECONDS_SHOWN);
    m_screen->setLongLine(m_asksForHandset ? PROMPT_PLEASE_PICK_UP_THE_HANDSET_TO_BE_CONNECTED
                                           : PROMPT_PLEASE_COMPLETE_CURRENT_CALL);
    CUIMgr::getInstance()->nextFocusRequestDropsWaiting = true;
    displayStatusAppScreenMsg(m_screen, ScreenPriority::urgent, SECONDS_SHOWN);
}

void CphintrptScreen::close() {
    std::lock_guard lock(m_mutex);
    if (!std::exchange(m_shownUntil, NO_WAIT).passed())
        removeStatusAppScreenMsg(m_screen);
}

void CphintrptScreen::onHookChanged(bool dials) {
    std::lock_guard lock(m_mutex);
    if (dials && m_asksForHandset && !m_shownUntil.passed())
        dialPending();
    close();
}

void CphintrptScreen::dialPending() {
    if (!m_number.empty())
        sendToTask(TASK_PHONE, AUTO_DIAL, {.digits = std::exchange(m_number, {}), .name = std::exchange(m_name, {})});
}
