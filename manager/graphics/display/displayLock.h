// The one lock of the display. It guards every widget, panel and picture, whichever task touches them.
//
//     DisplayLock lock;  // until the end of the scope; a task that holds the lock may take it again
//
// Every operation of a widget takes the lock by itself. Take it yourself around several operations that the user must
// see as one change. While you hold the lock, wait for nothing and call no application: the GUI task needs it to paint.
// So a list (scrollPanel.h) cannot ask for its lines then: use its suspendPaint() and resumePaint(true) instead.
#pragma once

class DisplayLock {
public:
    DisplayLock();
    ~DisplayLock();
    DisplayLock(const DisplayLock&) = delete;
    DisplayLock& operator=(const DisplayLock&) = delete;

    static bool heldByCaller();  // whether the calling task holds the lock
};
