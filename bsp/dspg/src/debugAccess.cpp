#include "bsp/dspg/src/debugAccess.h"

#include "platform/board/permissions.h"
#include "platform/console/console.h"
#include "platform/host/host.h"

void getSerialMode(int& mode) {
    if (AuthFile_GetSerialMode(mode) != 0)
        mode = SERIAL_FOR_MODULES;
}

SerialModePermission getSerialModePermission() {
    return static_cast<SerialModePermission>(permissionFor(Permission::SERIAL_MODES));
}

int AuthDbg_SetSerialMode(int mode) {
    printLine("%s: set serial mode to %d", __func__, mode);
    const SerialModePermission permission = getSerialModePermission();
    const bool isAllowed = mode == SERIAL_FOR_MODULES || permission == SERIAL_MODE_ANY ||
                           (permission == SERIAL_MODE_NO_CONSOLE && mode != SERIAL_CONSOLE);
    return isAllowed ? AuthFile_SetSerialMode(mode) : -1;
}

bool getPtiState() {
    return permissionFor(Permission::PRODUCTION_TEST) != 0;
}

bool allowsUnsignedFirmware() {
    return permissionFor(Permission::UNSIGNED_FIRMWARE) != 0;
}

int do_AuthFile_Clear() {
    return revokePermissions() ? 0 : -1;
}

LogToFileStatus setLogToFile(bool on) {
    const int status = host().run({"log-control", "file", on ? "on" : "off"});
    const bool done = status == LOG_TO_FILE_DONE || status == LOG_TO_FILE_AFTER_RESTART;
    return done ? static_cast<LogToFileStatus>(status) : LOG_TO_FILE_FAILED;
}
