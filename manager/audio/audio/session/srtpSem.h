// Keeps the encryption keys of two streams apart: a new stream makes its keys only after the keys of the stream before
// it have been deleted.
#pragma once

#include "platform/tasks/taskLib.h"

// A new stream takes the semaphore while it makes its keys. "tAudio" also takes it as a stream stops; "tQOS" gives it
// back once it has sent its last report and deleted the keys.
inline int srtpSem() {
    static const int semaphore = semBCreate(SEM_Q_FIFO, SEM_FULL);
    return semaphore;
}
