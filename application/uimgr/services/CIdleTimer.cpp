/*
 * Measures how long the phone has been unused, and then starts the screen saver, switches the
 * backlight off and notifies subscribers, each after the minutes in its own setting.
 * reportActivity() and restart() only send messages, which take() handles. Timeouts are noticed
 * only when checkTime() is called, and not while m_busy is set. Any use that take() records moves
 * m_lastUse and so starts all the periods afresh.
 */
#include "application/uimgr/services/CIdleTimer.h"

#include <algorithm>
#include <mutex>

#include "core/sendToTask.h"
#include "manager/data/CDataMgr.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/panel/usbPictures.h"
#include "manager/graphics/screen/viewManager.h"
#include "platform/board.h"

namespace {

// In the first argument of stIDLERESTART: the display was lit when it was sent. The key may be the one that switches
// the light off, and the message must not undo it.
constexpr int LIGHT_IS_ON = 1;
constexpr int START_SCREEN_SAVER = 1;

}  // namespace

CIdleTimer* CIdleTimer::getInstance() {
    static CIdleTimer timer;
    return &timer;
}

void CIdleTimer::reportActivity() {
    CIdleTimer& timer = *getInstance();
    const bool dark = timer.backLightIdle || displayState.backlightOff;
    // While the display is lit, one message at a time is enough. A dark display bypasses the flag,
    // since a message already queued may say that the light was on and would not restore it.
    if (!dark && timer.m_activityReported.exchange(true))
        return;
    if (!sendToTask(TASK_IDLETIMER, TaskMsgHeader{}, mtIDLETIMER, stIDLERESTART, dark ? 0 : LIGHT_IS_ON))
        timer.m_activityReported = false;
}

void CIdleTimer::setTimeout(int queue, DATA_TAG minutes) {
    // Each setting has one subscriber: a second call with the same `minutes` replaces the queue.
    std::lock_guard lock(m_mutex);
    m_subscribers[minutes] = {queue};
}

// Starts the screen saver at once and leaves the idle time as it is, because take() returns before
// it updates m_lastUse.
void CIdleTimer::restart() {
    sendToTask(TASK_IDLETIMER, TaskMsgHeader{}, mtTIMENOTIFY, stTMOUT, START_SCREEN_SAVER);
}

bool CIdleTimer::takePicturesFlag() {
    return m_picturesFlag.exchange(false);
}

void CIdleTimer::take(const TaskMsgHeader& message, Clock::time_point now) {
    if (message.nType == mtTIMENOTIFY && message.nSubType == stTMOUT) {
        showScreenSaver(true);
        return;
    }
    if (message.nType != mtIDLETIMER) {
        logUnexpectedMsg(message);
        return;
    }
    if (message.nSubType == stPHONEBUSY || message.nSubType == stPHONEIDLE)
        m_busy = message.nSubType == stPHONEBUSY;
    // Cleared before the use is recorded, so that activity from here on sends a message of its
    // own.
    m_activityReported = false;
    m_lastUse = now;
    {
        std::lock_guard lock(m_mutex);
        for (auto& [minutes, subscriber] : m_subscribers)
            subscriber.told = false;
    }
    showScreenSaver(false);
    if (message.nSubType == stIDLERESTART && message.nArg0 != LIGHT_IS_ON)
        restoreLight();
}

void CIdleTimer::checkTime(Clock::time_point now) {
    if (m_busy)
        return;
    if (isOver(eDATA_SCREENSAVERON, now))
        showScreenSaver(true);
    if (isOver(eDATA_BAKLIGHTOFF, now))
        switchLightOff();
    tellSubscribers(now);
}

bool CIdleTimer::isOver(DATA_TAG minutes, Clock::time_point now) const {
    const int time = CDataMgr::getInstance()->getValue_ushort(minutes);
    // A setting of 0 disables the timeout; with 10, it is over after exactly ten minutes.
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
    // checkTime() comes here on every call after the timeout. Only the first may save the
    // brightness, as later ones would find the display dark.
    if (backLightIdle.exchange(true))
        return;
    m_lightBefore = lcdBacklight();
    GpioSetLcdBacklight(0);
    displayState.backlightOff = true;
    modmgr_reset_pages();
}

void CIdleTimer::restoreLight() {
    // Both flags are cleared before the decision, whichever of them was set. If neither was, the
    // brightness stays untouched.
    const bool wasOff = displayState.backlightOff.exchange(false);
    if (!backLightIdle.exchange(false) && !wasOff)
        return;
    constexpr int FULL = 7;
    const int chosen = chosenBrightness();
    GpioSetLcdBacklight(chosen > 0 ? chosen : m_lightBefore > 0 ? m_lightBefore : FULL);
    displayState.backlightOffBySoftKey = false;
    modmgr_resend_brightness();
}

void CIdleTimer::tellSubscribers(Clock::time_point now) {
    std::lock_guard lock(m_mutex);
    for (auto& [minutes, subscriber] : m_subscribers) {
        if (subscriber.told || !isOver(minutes, now))
            continue;
        // Prevents a repeat at each check, until take() records the next use.
        subscriber.told = true;
        sendToQueue(subscriber.queue, TaskMsgHeader{}, mtTIMENOTIFY, stTMOUT);
    }
}
