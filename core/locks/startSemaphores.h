// Semaphores that the process entry makes before any task runs, for tasks that would otherwise race to make them.
#pragma once

struct StartSemaphores {
    int gameMailbox = 0;        // lock
    int pushSubscriptions = 0;  // lock
    int registration = 0;       // lock
    int mediaCrypto = 0;        // from here on events
    int signallingStack = 0;
    int signallingConnected = 0;
    int signallingClosed = 0;
    int registrationAnswer = 0;
    int snmpAnswer = 0;
};

inline StartSemaphores startSemaphores;

void makeStartSemaphores();
