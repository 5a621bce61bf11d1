#include "core/locks/bootSemaphores.h"

#include "platform/tasks/taskLib.h"

void makeBootSemaphores() {
    const auto empty = [] { return semBCreate(SEM_Q_FIFO, SEM_EMPTY); };
    bootSemaphores = {
        .phoneReady = empty(),
        .semButtonLabels = empty(),
        .dhcpLeaseSem = empty(),
        .networkScreens = empty(),
        .powerReady = empty(),
    };
}
