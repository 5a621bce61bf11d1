// Semaphores with which tasks wait for each other, mostly during boot. They are created before the tasks start. Each
// member is a semaphore id for semTake() and semGive().
#pragma once

struct BootSemaphores {
    // --- Events: given each time something happens, and taken by one task ---
    int semButtonLabels = 0;  // "tUIMgr" has handled a login: registration can now send the button labels to "tPhone"
    int dhcpLeaseSem = 0;     // the phone has obtained an address, by DHCP or otherwise, or its lease has changed

    // --- Gates: given once, and open from then on. To wait for one, take it and give it back ---
    int phoneReady = 0;          // the phone application is ready
    int networkScreensOver = 0;  // the network setup shows no more screens
    int powerReady = 0;          // the power manager knows how much power the phone needs
};

inline BootSemaphores bootSemaphores;

void makeBootSemaphores();
