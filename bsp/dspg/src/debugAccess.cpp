#include "bsp/dspg/src/debugAccess.h"

#include <cstdio>

#include "platform/console/console.h"
#include "platform/host/host.h"

void getSerialMode(int& mode) {
    IDebugPermissions* const library = debugPermissions();
    if (!library || library->getSerialMode(mode) != 0)
        mode = 0;
}

SerialModePermission getSerialModePermission() {
    IDebugPermissions* const library = debugPermissions();
    return library ? library->serialModePermission() : SERIAL_MODE_FIXED;
}

int AuthDbg_SetSerialMode(int mode) {
    printLine("%s: set serial mode to %d", __func__, mode);
    IDebugPermissions* const library = debugPermissions();
    if (!library)
        return mode == 0 ? 0 : -1;
    return library->setSerialMode(mode);
}

bool getPtiState() {
    IDebugPermissions* const library = debugPermissions();
    return library && library->allowsProductionTest();
}

bool allowsUnsignedFirmware() {
    IDebugPermissions* const library = debugPermissions();
    return library && library->allowsUnsignedFirmware();
}

int do_AuthFile_Clear() {
    IDebugPermissions* const library = debugPermissions();
    return library ? library->clear() : 0;
}

LogToFileStatus setLogToFile(bool on) {
    const int status = host().run({"log-control", "file", on ? "on" : "off"});
    const bool done = status == LOG_TO_FILE_DONE || status == LOG_TO_FILE_AFTER_RESTART;
    return done ? static_cast<LogToFileStatus>(status) : LOG_TO_FILE_FAILED;
}
