// The blinking cursor of one widget, and the multi-tap character that is committed when no further tap follows.
//
// Its task "tCursor" sleeps while no widget has the cursor and no character waits.
#pragma once

#include <atomic>
#include <functional>

class CWidget;

class CursorTask {
public:
    static constexpr int COMMIT_TENTHS = 9;  // how long a multi-tap character waits

    static CursorTask* getInstance();

    void acquireCursor(CWidget* widget);
    void releaseCursor(CWidget* widget);

    void awaitCommit();   // counts from now on
    bool cancelCommit();  // whether a character was waiting
    bool cursorShown() const { return m_shown; }

    // Called by the task when the character stands. The screens install it.
    struct Listener {
        std::function<void(const CWidget* cursorOwner)> commit;  // under the display lock: no other key comes between
        std::function<void()> committed;                         // then, without it
    };
    void setListener(Listener listener);

    void stop();  // waits until the task has ended, as tests do

private:
    CursorTask();
    int run();
    void blink();
    void countDown();
    bool isBusy() const;
    void wake();

    CWidget* m_widget = nullptr;
    Listener m_listener;
    int m_countdown = -1;
    int m_tenths = 0;
    std::atomic<bool> m_shown{true};
    int m_wake = 0;
    int m_task = 0;
};
