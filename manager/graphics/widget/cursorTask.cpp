/*
 * A single task serves both the blinking and the typing timeout, in steps of 100 ms. The public
 * methods change the state under the display lock and wake the task, which goes back to waiting on
 * its semaphore as soon as there is neither a cursor nor a timeout.
 */
#include "manager/graphics/widget/cursorTask.h"

#include <utility>

#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/widget/widget.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/taskLib.h"

namespace {
constexpr int PRIORITY = 200;
constexpr int BLINK_TENTHS = 5;
}  // namespace

CursorTask* CursorTask::getInstance() {
    static NeverDestroyed<CursorTask> task;
    return &*task;
}

CursorTask::CursorTask() : m_wake(semBCreate(0, 0)) {}

void CursorTask::acquireCursor(CWidget* widget) {
    DisplayLock lock;
    m_widget = widget;
    m_shown = true;
    m_tenths = 0;
    wake();
}

void CursorTask::releaseCursor(CWidget* widget) {
    DisplayLock lock;
    // A widget that releases the cursor late must not take it away from its new owner. A running
    // timeout continues, and its listener then gets nullptr if no widget has the cursor.
    if (m_widget == widget)
        m_widget = nullptr;
}

void CursorTask::awaitCommit() {
    DisplayLock lock;
    m_countdown = COMMIT_TENTHS;
    wake();
}

bool CursorTask::cancelCommit() {
    DisplayLock lock;
    return std::exchange(m_countdown, -1) != -1;
}

void CursorTask::setListener(Listener listener) {
    DisplayLock lock;
    m_listener = std::move(listener);
}

void CursorTask::wake() {
    // Called under the display lock, which prevents two callers from both starting the task. After
    // stop(), the next call starts a new one.
    if (m_task <= 0)
        m_task = taskSpawn("tCursor", PRIORITY, 0, 0, [this] { return run(); });
    // The semaphore keeps the signal, so a wake-up between the last isBusy() and the next
    // semTake() is not lost.
    semGive(m_wake);
}

void CursorTask::stop() {
    int task = 0;
    {
        DisplayLock lock;
        task = std::exchange(m_task, 0);
    }
    if (task <= 0)
        return;
    taskDelete(task);
    // Must happen without the display lock: the task takes that lock in each step, and could
    // otherwise never reach its end.
    taskJoin(task, WAIT_FOREVER);
}

int CursorTask::run() {
    while (semTake(m_wake, WAIT_FOREVER) == 0)
        while (isBusy() && taskDelay(100ms) == 0) {
            blink();
            countDown();
        }
    return 0;
}

bool CursorTask::isBusy() const {
    DisplayLock lock;
    return m_widget || m_countdown != -1;
}

void CursorTask::blink() {
    DisplayLock lock;
    // The counter returns to 0 at every fifth step, so the cursor changes every half second.
    m_tenths = (m_tenths + 1) % BLINK_TENTHS;
    if (m_tenths != 0 || !m_widget)
        return;
    m_shown = !m_shown;
    m_widget->repaint();
}

void CursorTask::countDown() {
    std::function<void()> committed;
    {
        DisplayLock lock;
        if (m_countdown <= 0 || --m_countdown > 0)
            return;
        // Reset before the listener is called, so that cancelCommit() returns false from now on
        // and `commit` may start a new timeout.
        m_countdown = -1;
        if (m_listener.commit)
            m_listener.commit(m_widget);
        // Copied under the lock, because setListener() may replace the listener before the call
        // below.
        committed = m_listener.committed;
    }
    if (committed)
        committed();
}
