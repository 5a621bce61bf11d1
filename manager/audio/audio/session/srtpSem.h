// Keeps the crypto contexts of a new stream from being made while those of the last one are still being deleted.
#pragma once

#include "platform/tasks/taskLib.h"

// "tAudio" takes it as a stream stops. "tQOS" gives it back when it has done with MEDIA_STREAM_STOPPED.
inline int srtpSem() {
    static const int semaphore = semBCreate(SEM_Q_FIFO, SEM_FULL);
    return semaphore;
}
