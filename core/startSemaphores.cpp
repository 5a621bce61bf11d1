#include "core/startSemaphores.h"

#include "platform/taskLib.h"

void makeStartSemaphores() {
    constexpr int BY_PRIORITY = 1, INHERIT_PRIORITY = 8, DELETE_SAFE = 4, FULL = 1;
    startSemaphores = {
        .gameMailbox = semMCreate(BY_PRIORITY | INHERIT_PRIORITY | DELETE_SAFE),
        .pushSubscriptions = semMCreate(BY_PRIORITY | INHERIT_PRIORITY),
        .registration = semBCreate(0, FULL),
        .mediaCrypto = semBCreate(0, 0),
        .signallingStack = semBCreate(0, 0),
        .signallingConnected = semBCreate(0, 0),
        .signallingClosed = semBCreate(0, 0),
        .registrationAnswer = semBCreate(0, 0),
        .snmpAnswer = semBCreate(BY_PRIORITY, 0),
        .semButtonLabels = semBCreate(0, 0),
    };
}
