// "Dsem", the one lock of the call manager. Its holder may take it again; he never sleeps, and asks registration
// nothing that needs a lock.
#pragma once

// To read.
class CallLock {
public:
    CallLock();
    ~CallLock();
    CallLock(const CallLock&) = delete;
    CallLock& operator=(const CallLock&) = delete;
};

// To change anything. When the outermost one ends, the screen, the lamps and what other tasks may know without the
// lock are brought up to date, so nobody has to say what his change touches.
class CallChange : CallLock {
public:
    CallChange();
    ~CallChange();
};
