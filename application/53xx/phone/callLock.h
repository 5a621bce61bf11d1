// "Dsem", the single lock of the call manager. It guards the call model (callModel.h) and everything derived from it.
//
// The lock is recursive. While you hold it, do not sleep, and do not call functions of registration that take a lock.
#pragma once

// For reading. A CallUpdateLock may be nested in it.
class CallLock {
public:
    CallLock();
    ~CallLock();
    CallLock(const CallLock&) = delete;
    CallLock& operator=(const CallLock&) = delete;
};

// For changes. The outermost CallUpdateLock updates the screen and the lamps and notifies other tasks when it is
// released, so code that changes the model does not have to.
class CallUpdateLock : CallLock {
public:
    CallUpdateLock();
    ~CallUpdateLock();
};
