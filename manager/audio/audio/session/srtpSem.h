// Keeps the encryption keys of consecutive streams apart: those of a new stream are created only after those of the
// previous stream have been deleted.
#pragma once

#include "platform/tasks/taskLib.h"

// "tAudio" holds the semaphore while it creates the keys of a new stream. It also takes the semaphore when it stops a
// stream, and "tQOS" gives it back after sending the last report and deleting the keys.
inline int srtpSem() {
    static const int semaphore = semBCreate(SEM_Q_FIFO, SEM_FULL);
    return semaphore;
}
