// What the debug procedure changes: ways into the phone, and what it tells of itself.
#pragma once

#include "application/uimgr/services/pages/menuPage.h"

struct DebugValue {
    MenuLabel label;
    int (*read)();
    std::u16string (*textOf)(int value);
    int (*next)(int value);
    void (*store)(int value);
    bool (*mayChange)() = nullptr;  // null: always
};

extern const DebugValue SERIAL_PORT, LOG_TO_FILE, PORT_MIRRORING, SSH, SIGNALING_OVER_TLS, SERVICE_CONTROL,
    SERVICE_RECORD;
