// What happens while nobody uses the phone: the screen saver comes, the display goes dark, and whoever asked is told.
//
// Its task "tIDLETimer" hears by message that the phone is in use (PHONE_IN_USE) and looks at the clock.
#pragma once

#include <atomic>
#include <chrono>
#include <map>

#include "core/messages/taskMessage.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "platform/questions/question.h"
#include "platform/tasks/mutex.h"

class CIdleTimer {
public:
    using Clock = std::chrono::steady_clock;
    using Minutes = SettingOf<USHORT_DATA>;

    static CIdleTimer* getInstance();

    // --- For every task ---
    // The queue gets INACTIVITY_OVER once a user is logged in and the phone was not used for as many minutes as the
    // setting says; 0: never.
    void setTimeout(int queue, Minutes minutes);
    bool isStillOver(Minutes minutes) const;  // it has got that, and nobody has used the phone since
    void restart();                           // starts the screen saver at once
    bool takePicturesFlag();  // whether the last screen saver began with pictures of a USB drive; clears it

    void switchLightOff();  // of display and button modules, until the phone is used again: the key "Light Off"
    std::atomic<bool> backLightIdle{false};   // it has been done
    std::atomic<bool> backlightOnMark{true};  // the light is back: the key may be offered
    // The last key has only just lit the display, and must not undo that.
    std::atomic<bool>& notbl_off = displayState.backlightInhibited;

    // --- For the UI manager, before it hands the key on. It lights the display also while the phone starts. ---
    void keyPressed();

    // --- For its task ---
    bool take(const TaskMessage& message, Clock::time_point now);  // false: no such message is known
    void checkTime(Clock::time_point now);

private:
    bool isOver(Minutes minutes, Clock::time_point now) const;
    void showScreenSaver(bool show);
    bool restoreLight();  // false: it was on
    void tellSubscribers(Clock::time_point now);

    struct Subscriber {
        int queue = 0;
        bool told = false;  // since the phone was last used
    };

    std::atomic<bool> m_keyReported{false};  // and not yet taken
    std::atomic<bool> m_picturesFlag{false};
    mutable RecursiveMutex m_mutex;  // guards the subscribers and the light
    std::map<Minutes, Subscriber> m_subscribers;
    int m_lightBefore = 0;  // the last time it was seen on

    Clock::time_point m_lastUse = Clock::now();
    bool m_busy = false;  // a call is active
    bool m_screenSaverShown = false;
};

// The brightness that the user has chosen or is trying out: below 0 without an answer.
inline Question<int()> chosenBrightness{"CBrightnessOptions::level", -1};
