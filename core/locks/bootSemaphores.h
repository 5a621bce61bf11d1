// Semaphores that boot makes before it starts the tasks that share them.
#pragma once

struct BootSemaphores {
    // --- Events ---
    int phoneReady = 0;
    int semButtonLabels = 0;  // "tUIMgr" has handled the last login notice
    int dhcpLeaseSem = 0;     // the network gave an address, or a new one

    // --- Gates: boot or a task gives one once; who passes takes it and gives it back ---
    int networkScreens = 0;  // network set-up shows no more screens of its own
    int powerReady = 0;      // the power manager knows what the phone needs
};

inline BootSemaphores bootSemaphores;

void makeBootSemaphores();
