// The task "tCursor". It makes the cursor blink, and it ends the wait for another tap: a key of the dial pad gives
// another character with each tap, and the character becomes final ("is committed") when no tap follows for 0.9
// seconds.
//
// Any task may call it.
#pragma once

#include <atomic>
#include <functional>

#include "platform/lifetime/neverDestroyed.h"

class CWidget;

class CursorTask {
public:
    static constexpr int COMMIT_TENTHS = 9;  // the wait for another tap, in tenths of a second

    static CursorTask* getInstance();

    void acquireCursor(CWidget* widget);  // the cursor blinks in this widget now, and in no other
    void releaseCursor(CWidget* widget);  // no effect when another widget has the cursor

    void awaitCommit();   // starts the wait for another tap anew
    bool cancelCommit();  // ends the wait without telling the listener. False: there was none
    bool isInVisiblePhase() const { return m_shown; }  // if a widget has the cursor: it can be seen now

    // The task calls both functions when no tap has followed. First it calls `commit`, under the display lock, so that
    // no other key comes between. Then it calls `committed`, without the lock. `cursorOwner` is the widget with the
    // cursor, or null.
    struct Listener {
        std::function<void(const CWidget* cursorOwner)> commit;
        std::function<void()> committed;
    };
    void setListener(Listener listener);

    void stop();  // ends the task and waits for its end. Only tests need it

private:
    friend class NeverDestroyed<CursorTask>;
    CursorTask();
    int run();
    void blink();
    void countDown();
    bool isBusy() const;
    void wake();

    CWidget* m_widget = nullptr;
    Listener m_listener;
    int m_countdown = -1;  // tenths of a second until the character is final; -1: there is none
    int m_tenths = 0;      // since the cursor has last appeared or vanished
    std::atomic<bool> m_shown{true};
    int m_wake = 0;  // a semaphore
    int m_task = 0;
};
