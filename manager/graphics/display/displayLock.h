// The one lock of the display. It guards every widget, panel and picture, whichever task touches them.
//
//     DisplayLock lock;  // until the end of the scope; may be taken again by its holder
//
// Every operation of a widget takes it for its own length; take it yourself around several that belong together. Who
// holds it waits for nothing and calls no application: the GUI task paints under it.
#pragma once

class DisplayLock {
public:
    DisplayLock();
    ~DisplayLock();
    DisplayLock(const DisplayLock&) = delete;
    DisplayLock& operator=(const DisplayLock&) = delete;

    static bool heldByCaller();
};
