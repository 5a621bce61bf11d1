#include "core/locks/startSemaphores.h"

#include "platform/tasks/taskLib.h"

void makeStartSemaphores() {
    startSemaphores = {
        .gameMailbox = semMCreate(SEM_Q_PRIORITY | SEM_INVERSION_SAFE | SEM_DELETE_SAFE),
        .pushSubscriptions = semMCreate(SEM_Q_PRIORITY | SEM_INVERSION_SAFE),
        .registration = semBCreate(SEM_Q_FIFO, SEM_FULL),
        .mediaCrypto = semBCreate(SEM_Q_FIFO, SEM_EMPTY),
        .signallingStack = semBCreate(SEM_Q_FIFO, SEM_EMPTY),
        .signallingConnected = semBCreate(SEM_Q_FIFO, SEM_EMPTY),
        .signallingClosed = semBCreate(SEM_Q_FIFO, SEM_EMPTY),
        .registrationAnswer = semBCreate(SEM_Q_FIFO, SEM_EMPTY),
        .snmpAnswer = semBCreate(SEM_Q_PRIORITY, SEM_EMPTY),
    };
}
