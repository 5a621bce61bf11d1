#include "core/locks/bootSemaphores.h"

#include "platform/tasks/taskLib.h"

void makeBootSemaphores() {
    const auto mutex = [] { return semMCreate(SEM_Q_PRIORITY | SEM_INVERSION_SAFE); };
    const auto full = [] { return semBCreate(SEM_Q_FIFO, SEM_FULL); };
    const auto empty = [] { return semBCreate(SEM_Q_FIFO, SEM_EMPTY); };
    bootSemaphores = {
        .StackMutex = mutex(),
        .rasInitLock = full(),
        .phoneReady = empty(),
        .semButtonLabels = empty(),
        .dhcpLeaseSem = empty(),
        .networkScreens = empty(),
        .powerReady = empty(),
        .startupGate = empty(),
    };
}
