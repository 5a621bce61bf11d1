#include "core/bootSemaphores.h"

#include "platform/taskLib.h"

void makeBootSemaphores() {
    const auto mutex = [] { return semMCreate(0); };
    const auto full = [] { return semBCreate(0, 1); };
    const auto empty = [] { return semBCreate(0, 0); };
    bootSemaphores = {
        .StackMutex = mutex(),
        .Dsem = mutex(),
        .screenLock = mutex(),
        .labelFileLock = mutex(),
        .ledLock = full(),
        .cryptoContextLock = full(),
        .rasInitLock = full(),
        .phoneReady = empty(),
        .newUserLogin = empty(),
        .semOptionsReady = empty(),
        .semBRXferReady = empty(),
        .semFkeuReady = empty(),
        .rtpSendQueue = empty(),
        .rtpReceiveQueue = empty(),
        .dhcpLeaseSem = empty(),
        .networkScreens = empty(),
        .powerReady = empty(),
        .startupGate = empty(),
    };
}
