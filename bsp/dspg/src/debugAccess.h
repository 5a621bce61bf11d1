// Which ways into the phone are open to developers, as the board's permission library has it.
#pragma once

enum SerialMode { SERIAL_FOR_MODULES = 0, SERIAL_CONSOLE = 1, SERIAL_OFF = 2 };
// Which of them may be chosen.
enum SerialModePermission { SERIAL_MODE_FIXED = 0, SERIAL_MODE_NO_CONSOLE = 1, SERIAL_MODE_ANY = 2 };

void getSerialMode(int& mode);
SerialModePermission getSerialModePermission();
int AuthDbg_SetSerialMode(int mode);  // 0, or -1 for one that may not be chosen
bool getPtiState();                   // whether the production test interface may run
bool allowsUnsignedFirmware();
int do_AuthFile_Clear();  // takes every permission back: 0 or -1

// Whether the machine's log also goes to a file.
enum LogToFileStatus { LOG_TO_FILE_DONE = 0, LOG_TO_FILE_AFTER_RESTART = 1, LOG_TO_FILE_FAILED = 2 };
LogToFileStatus setLogToFile(bool on);
