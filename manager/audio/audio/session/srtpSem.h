// Keeps the encryption keys of two streams apart: those of a new stream are not made before those of the last one are
// deleted.
#pragma once

#include "platform/tasks/taskLib.h"

// "tAudio" takes it as a stream stops. "tQOS" gives it back after its last report on that stream, for which it still
// needed the keys.
inline int srtpSem() {
    static const int semaphore = semBCreate(SEM_Q_FIFO, SEM_FULL);
    return semaphore;
}
