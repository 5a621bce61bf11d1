// When the phone is idle, starts the screen saver, switches the backlight off, and notifies tasks.
//
// Runs in the task "tIDLETimer", which gets a message whenever the phone is used, such as for a key press, a ringing
// call or a pushed page (core/messages/to/idleTimer.h).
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
    using Minutes = SettingOf<USHORT_DATA>;  // a setting for a time in minutes; 0 for never

    static CIdleTimer* getInstance();

    // --- For all tasks ---
    // Sends IDLE_TIMEOUT to the queue whenever the phone has been idle for the time of this setting, but only while a
    // user is logged in. Another call with the same setting replaces the queue.
    void setTimeout(int queue, Minutes minutes);
    // Returns true if IDLE_TIMEOUT has been sent for this setting, and the phone has not been used since.
    bool isInactive(Minutes minutes) const;
    void restart();           // starts the screen saver immediately; does not restart the timer
    bool takePicturesFlag();  // returns true once after a screen saver with USB pictures has started. Unused

    // Switches the backlight of the display and the button modules off until the phone is used again.
    void switchLightOff();
    std::atomic<bool> backLightIdle{false};  // switchLightOff() has switched the backlight off, and it is still off
    // The last key press has switched the backlight on, so the soft key "Light Off" must not switch it off.
    std::atomic<bool>& notbl_off = displayState.lastKeyLitDisplay;

    // --- For the UI manager ---
    // Switches the backlight on again. Call for each key, before an application gets it.
    void keyPressed();

    // --- For the task "tIDLETimer" ---
    bool handle(const TaskMessage& message, Clock::time_point now);  // returns false if the message is unknown
    void checkTimeouts(Clock::time_point now);  // acts on expired idle times; call every few seconds

private:
    bool hasExpired(Minutes minutes, Clock::time_point now) const;
    void showScreenSaver(bool show);
    bool restoreLight();  // returns false if the backlight was not off
    void notifySubscribers(Clock::time_point now);

    struct Subscriber {
        int queue = 0;
        bool notified = false;  // since the phone was last used
    };

    std::atomic<bool> m_keyReported{false};  // a KEY_USED message is queued
    std::atomic<bool> m_picturesFlag{false};
    mutable RecursiveMutex m_mutex;  // guards the subscribers and the backlight
    std::map<Minutes, Subscriber> m_subscribers;
    int m_previousBrightness = 0;  // before the backlight was switched off

    Clock::time_point m_lastUse = Clock::now();
    bool m_busy = false;  // a call is active
    bool m_screenSaverShown = false;
};

// Returns the brightness that the user has chosen or is previewing in the options. 0 means no backlight; the value is
// negative if the options have not started yet.
inline Delegate<int()> chosenBrightness{"CBrightnessOptions::level", -1};
