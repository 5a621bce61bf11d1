// The permissions for developers to access the phone. The board stores them.
#pragma once

// What the phone's serial line is used for.
enum SerialMode { SERIAL_FOR_MODULES = 0, SERIAL_CONSOLE = 1, SERIAL_OFF = 2 };
enum SerialModePermission {
    SERIAL_MODE_FIXED = 0,       // the mode may only be set to SERIAL_FOR_MODULES
    SERIAL_MODE_NO_CONSOLE = 1,  // every mode but SERIAL_CONSOLE may be set
    SERIAL_MODE_ANY = 2,
};

void getSerialMode(int& mode);  // a SerialMode; SERIAL_FOR_MODULES if it cannot be read
SerialModePermission getSerialModePermission();
// Stores the mode. The task for the button modules reads it only at startup. Returns 0, or -1 if the mode is not
// permitted or could not be stored.
int AuthDbg_SetSerialMode(int mode);
bool getPtiState();  // the production test interface may run
bool allowsUnsignedFirmware();
int do_AuthFile_Clear();  // revokes all permissions, and stores SERIAL_FOR_MODULES. Returns 0, or -1 on failure

enum LogToFileStatus { LOG_TO_FILE_DONE = 0, LOG_TO_FILE_AFTER_RESTART = 1, LOG_TO_FILE_FAILED = 2 };
// Starts or stops writing the system log to a file as well. The caller must also change the setting LOGTOFILE, which
// the craft menu shows.
LogToFileStatus setLogToFile(bool on);
