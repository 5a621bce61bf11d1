// Tells which ways into the phone are open to developers. The board stores these permissions.
#pragma once

// What the phone's serial line is used for.
enum SerialMode { SERIAL_FOR_MODULES = 0, SERIAL_CONSOLE = 1, SERIAL_OFF = 2 };
enum SerialModePermission {
    SERIAL_MODE_FIXED = 0,       // the mode may only be set to SERIAL_FOR_MODULES
    SERIAL_MODE_NO_CONSOLE = 1,  // every mode but SERIAL_CONSOLE may be set
    SERIAL_MODE_ANY = 2,
};

void getSerialMode(int& mode);  // a SerialMode: SERIAL_FOR_MODULES also when the board cannot tell
SerialModePermission getSerialModePermission();
// Stores the mode. The task for the button modules reads it only when the phone starts. 0: done. -1: this mode may not
// be set, or the board could not store it.
int AuthDbg_SetSerialMode(int mode);
bool getPtiState();  // the production test interface may run
bool allowsUnsignedFirmware();
int do_AuthFile_Clear();  // takes all permissions back, and stores SERIAL_FOR_MODULES. 0: done. -1: it has failed

enum LogToFileStatus { LOG_TO_FILE_DONE = 0, LOG_TO_FILE_AFTER_RESTART = 1, LOG_TO_FILE_FAILED = 2 };
// True: the system log also goes to a file. The craft menu shows the setting LOGTOFILE, which the caller must change.
LogToFileStatus setLogToFile(bool on);
