// The task "tCursor": makes the cursor blink, and implements the timeout of multi-tap typing. Each tap on a key of the
// dial pad selects its next character, which becomes final ("is committed") if no tap follows within 0.9 seconds.
//
// Thread-safe.
#pragma once

#include <atomic>
#include <functional>

#include "platform/lifetime/neverDestroyed.h"

class CWidget;

class CursorTask {
public:
    static constexpr int COMMIT_TENTHS = 9;  // the timeout for another tap, in tenths of a second

    static CursorTask* getInstance();

    void acquireCursor(CWidget* widget);  // moves the blinking cursor to this widget
    void releaseCursor(CWidget* widget);  // no effect if another widget has the cursor

    void awaitCommit();                                // restarts the timeout for another tap
    bool cancelCommit();                               // cancels the timeout. Returns false if none was running
    bool isInVisiblePhase() const { return m_shown; }  // the blinking cursor is currently shown

    // Both functions are called when the timeout has expired: first `commit`, under the display lock, so that no other
    // key can intervene; then `committed`, without the lock. `cursorOwner` is the widget with the cursor, or nullptr.
    struct Listener {
        std::function<void(const CWidget* cursorOwner)> commit;
        std::function<void()> committed;
    };
    void setListener(Listener listener);

    void stop();  // ends the task and waits for its end; only for tests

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
    int m_countdown = -1;  // tenths of a second until the character is final; -1 if none is pending
    int m_tenths = 0;      // since the cursor was last shown or hidden
    std::atomic<bool> m_shown{true};
    int m_wake = 0;  // a semaphore
    int m_task = 0;
};
