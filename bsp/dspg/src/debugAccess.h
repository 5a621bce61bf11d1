// Which ways into the phone are open to developers. The board's permission library knows; without it none is.
#pragma once

#include "platform/questions/question.h"

// Which modes of the serial line may be chosen.
enum SerialModePermission { SERIAL_MODE_FIXED = 0, SERIAL_MODE_NO_CONSOLE = 1, SERIAL_MODE_ANY = 2 };

class IDebugPermissions {
public:
    virtual ~IDebugPermissions() = default;

    // Those that answer a number: 0, or -1 on failure.
    virtual int getSerialMode(int& mode) = 0;
    virtual int setSerialMode(int mode) = 0;
    virtual SerialModePermission serialModePermission() = 0;
    virtual bool allowsProductionTest() = 0;
    virtual bool allowsUnsignedFirmware() = 0;
    virtual int clear() = 0;
};
inline Question<IDebugPermissions*()> debugPermissions{"debugPermissions"};  // null without the library

void getSerialMode(int& mode);  // 0: the console is off
SerialModePermission getSerialModePermission();
int AuthDbg_SetSerialMode(int mode);  // 0 or -1
bool getPtiState();                   // whether the production test interface may run
bool allowsUnsignedFirmware();
int do_AuthFile_Clear();  // takes every permission back: 0 or -1

// Whether the machine's log also goes to a file.
enum LogToFileStatus { LOG_TO_FILE_DONE = 0, LOG_TO_FILE_AFTER_RESTART = 1, LOG_TO_FILE_FAILED = 2 };
LogToFileStatus setLogToFile(bool on);
