#include "application/uimgr/services/idleTimer.h"

#include <algorithm>
#include <mutex>

#include "application/uimgr/services/buttonModules.h"
#include "application/uimgr/services/repaintDisplay.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/messages/to/idleTimer.h"
#include "manager/data/phoneUser.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/panel/usbPictures.h"
#include "manager/graphics/screen/viewManager.h"
#include "platform/board/board.h"

namespace {

// Separate from PHONE_IN_USE, since it must not switch the backlight on: keyPressed() has already done so, and the key
// may be the one that switches it off.
constexpr MessageKind<> KEY_USED{mtIDLETIMER, stPRESS};
constexpr int MAX_BRIGHTNESS = 7;

}  // namespace

CIdleTimer* CIdleTimer::getInstance() {
    static CIdleTimer timer;
    return &timer;
}

// Queues only one message at a time, so that a burst of keys does not fill the queue.
void CIdleTimer::keyPressed() {
    if (!m_keyReported.exchange(true) && !sendToTask(TASK_IDLETIMER, KEY_USED))
        m_keyReported = false;
    notbl_off = restoreLight();
}

void CIdleTimer::setTimeout(int queue, Minutes minutes) {
    std::lock_guard lock(m_mutex);
    m_subscribers[minutes] = {queue};
}

bool CIdleTimer::isInactive(Minutes minutes) const {
    std::lock_guard lock(m_mutex);
    const auto subscriber = m_subscribers.find(minutes);
    return subscriber != m_subscribers.end() && subscriber->second.notified;
}

void CIdleTimer::restart() {
    sendToTask(TASK_IDLETIMER, IDLE_TIMEOUT);
}

bool CIdleTimer::takePicturesFlag() {
    return m_picturesFlag.exchange(false);
}

bool CIdleTimer::handle(const TaskMessage& message, Clock::time_point now) {
    if (message.is(IDLE_TIMEOUT)) {
        showScreenSaver(true);
        return true;
    }
    if (message.is(PHONE_BUSY) || message.is(PHONE_IDLE))
        m_busy = message.is(PHONE_BUSY);
    else if (message.is(KEY_USED))
        m_keyReported = false;
    else if (!message.is(PHONE_IN_USE))
        return false;
    m_lastUse = now;
    {
        std::lock_guard lock(m_mutex);
        for (auto& [minutes, subscriber] : m_subscribers)
            subscriber.notified = false;
    }
    showScreenSaver(false);
    // The server can also start a call without a key press or ringing.
    if (message.is(PHONE_IN_USE) || message.is(PHONE_BUSY))
        restoreLight();
    return true;
}

void CIdleTimer::checkTimeouts(Clock::time_point now) {
    if (m_busy)
        return;
    if (hasExpired(eDATA_SCREENSAVERON, now))
        showScreenSaver(true);
    std::lock_guard lock(m_mutex);
    if (hasExpired(eDATA_BAKLIGHTOFF, now) && !m_keyReported)
        switchLightOff();
    notifySubscribers(now);
}

bool CIdleTimer::hasExpired(Minutes minutes, Clock::time_point now) const {
    const int time = minutes.get();
    return time != 0 && now - m_lastUse >= std::chrono::minutes(time);
}

void CIdleTimer::showScreenSaver(bool show) {
    if (m_screenSaverShown == show)
        return;
    m_screenSaverShown = show;
    if (show)
        m_picturesFlag = CUsbPictures::getInstance()->isOn();
    CViewManager::getInstance()->showScreenSaver(show);
}

void CIdleTimer::switchLightOff() {
    std::lock_guard lock(m_mutex);
    if (backLightIdle.exchange(true))
        return;
    if (lcdBacklight() > 0)
        m_previousBrightness = lcdBacklight();
    GpioSetLcdBacklight(0);
    displayState.backlightOff = true;
    buttonModules->switchLight(false);
}

bool CIdleTimer::restoreLight() {
    std::lock_guard lock(m_mutex);
    const int chosen = chosenBrightness();
    const bool staysOff = chosen == 0;  // the user has disabled the backlight
    const bool wasOff = displayState.backlightOff.exchange(staysOff) && !staysOff;
    if (!backLightIdle.exchange(false) && !wasOff) {
        m_previousBrightness = lcdBacklight();  // the soft key for the backlight does not use this class
        return false;
    }
    GpioSetLcdBacklight(chosen >= 0 ? chosen : m_previousBrightness > 0 ? m_previousBrightness : MAX_BRIGHTNESS);
    buttonModules->switchLight(true);
    repaintDisplay();  // shows the soft key for the backlight again
    return true;
}

// Waits for a login, which may take long after a power cut: until then the subscribers would ignore the message.
void CIdleTimer::notifySubscribers(Clock::time_point now) {
    if (!userIsLoggedIn)
        return;
    for (auto& [minutes, subscriber] : m_subscribers) {
        if (subscriber.notified || !hasExpired(minutes, now))
            continue;
        subscriber.notified = true;
        sendToQueue(subscriber.queue, IDLE_TIMEOUT);
    }
}
