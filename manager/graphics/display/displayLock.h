// The display lock: one recursive mutex, which guards all widgets, panels and pictures.
//
//     DisplayLock lock;  // until the end of the scope
//
// Every operation of a widget takes the lock itself. Hold it around several operations that the user must see as one
// change. While you hold it, do not block and do not call an application, since the GUI task needs the lock to paint. A
// list (scrollPanel.h) therefore cannot request its lines under the lock: use its suspendPaint() and resumePaint(true)
// instead.
#pragma once

class DisplayLock {
public:
    DisplayLock();
    ~DisplayLock();
    DisplayLock(const DisplayLock&) = delete;
    DisplayLock& operator=(const DisplayLock&) = delete;

    static bool heldByCaller();
};
