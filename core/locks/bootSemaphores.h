// Semaphores by which tasks wait for each other during the start, and later. Boot makes them before it starts the
// tasks. Each member is the id of a semaphore, for semTake and semGive.
#pragma once

struct BootSemaphores {
    // --- Events: each is given when something has happened, and stays until one task takes it ---
    int semButtonLabels = 0;  // "tUIMgr" has dealt with a login. Given after each one
    int dhcpLeaseSem = 0;     // the phone has got an address, by DHCP or otherwise, or its lease has changed

    // --- Gates: each is given once, and is open from then on. To pass one, take it and give it back ---
    int phoneReady = 0;          // the phone application is ready
    int networkScreensOver = 0;  // network set-up shows no more screens
    int powerReady = 0;          // the power manager knows how much power the phone needs
};

inline BootSemaphores bootSemaphores;

void makeBootSemaphores();
