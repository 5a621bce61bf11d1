// "Dsem", the one lock of the call manager. It guards the call model (callModel.h) and all that follows from it.
//
// The task that holds it may take it again. It must not sleep meanwhile, nor ask registration anything that needs a
// lock.
#pragma once

// Take this one to read. Its holder may also take a CallUpdateLock.
class CallLock {
public:
    CallLock();
    ~CallLock();
    CallLock(const CallLock&) = delete;
    CallLock& operator=(const CallLock&) = delete;
};

// Take this one to change anything. At the end of the outermost CallUpdateLock the screen, the lamps and the news for
// other tasks are brought up to date, so a change need not say what it has touched.
class CallUpdateLock : CallLock {
public:
    CallUpdateLock();
    ~CallUpdateLock();
};
