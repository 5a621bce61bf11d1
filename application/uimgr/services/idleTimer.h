// What happens while nobody uses the phone: the screen saver starts, the display goes dark, and tasks that have asked
// for it are told.
//
// The task "tIDLETimer" looks at the clock. It gets a message about each use, such as a key, a ring or a pushed page
// (core/messages/to/idleTimer.h).
#pragma once

#include <atomic>
#include <chrono>
#include <map>

#include "core/messages/taskMessage.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "platform/delegates/delegate.h"
#include "platform/tasks/mutex.h"

class CIdleTimer {
public:
    using Clock = std::chrono::steady_clock;
    using Minutes = SettingOf<USHORT_DATA>;  // a setting that holds a number of minutes; 0: never

    static CIdleTimer* getInstance();

    // --- For every task ---
    // From now on the queue gets IDLE_TIMEOUT once each time nobody has used the phone for so many minutes, but only
    // while a user is logged in. A second call with the same setting replaces the queue.
    void setTimeout(int queue, Minutes minutes);
    // True: the queue of this setting has got IDLE_TIMEOUT, and nobody has used the phone since.
    bool isInactive(Minutes minutes) const;
    void restart();           // starts the screen saver at once. It does not restart the timer.
    bool takePicturesFlag();  // true once after a screen saver with a USB drive's pictures has begun. Has no caller

    // Switches off the light of the display and the button modules, until the phone is used again.
    void switchLightOff();
    std::atomic<bool> backLightIdle{false};  // true: switchLightOff() has switched the light off, and it is still off
    // True: the last key press has switched the light on, so the soft key "Light Off" must not switch it off.
    std::atomic<bool>& notbl_off = displayState.lastKeyLitDisplay;

    // --- For the UI manager ---
    // The user has used the phone: switches the light on again. Call it for each key, before an application gets it.
    void keyPressed();

    // --- For the task "tIDLETimer" ---
    bool handle(const TaskMessage& message, Clock::time_point now);  // false: the message is unknown
    void checkTime(Clock::time_point now);

private:
    bool isOver(Minutes minutes, Clock::time_point now) const;
    void showScreenSaver(bool show);
    bool restoreLight();  // false: the light had not been switched off
    void notifySubscribers(Clock::time_point now);

    struct Subscriber {
        int queue = 0;
        bool told = false;  // since the phone was last used
    };

    std::atomic<bool> m_keyReported{false};  // a message about a key is on its way to "tIDLETimer"
    std::atomic<bool> m_picturesFlag{false};
    mutable RecursiveMutex m_mutex;  // guards the subscribers and the light
    std::map<Minutes, Subscriber> m_subscribers;
    int m_lightBefore = 0;  // the brightness before the light went off

    Clock::time_point m_lastUse = Clock::now();
    bool m_busy = false;  // a call is active
    bool m_screenSaverShown = false;
};

// The brightness that the user has chosen, or is trying out in the options. 0: the user wants no light. Below 0: the
// options have not started yet.
inline Delegate<int()> chosenBrightness{"CBrightnessOptions::level", -1};
