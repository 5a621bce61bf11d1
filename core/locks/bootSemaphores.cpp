#include "core/locks/bootSemaphores.h"

#include "platform/tasks/taskLib.h"

void makeBootSemaphores() {
    const auto empty = [] { return semBCreate(SEM_Q_FIFO, SEM_EMPTY); };
    bootSemaphores = {
        .semButtonLabels = empty(),
        .dhcpLeaseSem = empty(),
        .phoneReady = empty(),
        .networkScreensOver = empty(),
        .powerReady = empty(),
    };
}
