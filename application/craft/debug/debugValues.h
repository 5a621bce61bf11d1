// The values that the debug procedure shows and changes. Most of them open a way into the phone, or have it report
// more.
#pragma once

#include "application/uimgr/services/pages/menuPage.h"

struct DebugValue {
    MenuLabel label;
    int (*read)();
    std::u16string (*textOf)(int value);
    int (*next)(int value);  // the value that "Change" chooses after this one
    void (*store)(int value);
    bool (*mayChange)() = nullptr;  // null: it may always be changed
};

extern const DebugValue SERIAL_PORT, LOG_TO_FILE, PORT_MIRRORING, SSH, SIGNALING_OVER_TLS, SERVICE_CONTROL,
    SERVICE_RECORD;
