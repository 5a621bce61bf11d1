// The board's own library: identity, display, lights and hook switch.
//
// A desk machine has no board. There these are only values, which the phone sets and which tests, ./bench and the
// phone's window read, or the other way round.
#pragma once

#include <span>
#include <string>

// --- Identity: texts with a number, which no reset deletes ---
enum EepromEntry {
    EEPROM_MUTE_ENABLED = 29,
    EEPROM_DISPLAY_GLASS = 201,
    EEPROM_MAC_ADDRESS = 202,
    EEPROM_PHONE_SERIAL = 203,
    EEPROM_BOARD_SERIAL = 204,
    EEPROM_PHONE_COMCODE = 205,
    EEPROM_BOARD_COMCODE = 206,
    EEPROM_MODEL = 207,
    EEPROM_HARDWARE_VERSION = 208,
    EEPROM_AUDIO_HARDWARE = 286,
    EEPROM_BACKLIGHT = 293,
};
int EepromGetEntry(int entry, std::span<char> text);  // 0, or -1 when there is no such entry; a long text is cut
int EepromSetEntry(int entry, const std::string& text);

enum HardwareModel {
    HARDWARE_5308 = 8,
    HARDWARE_5311 = 11,
    HARDWARE_5311_GREY = 14,
    HARDWARE_5311_LATER = 15,
    HARDWARE_5321 = 21,
    HARDWARE_5341 = 41
};
// Answers a HardwareModel. On a desk machine PHONE_MODEL chooses it: 5308, 5311, 5311G, 5311L, 5321 or 5341.
int ModelType();

enum SoftwareBank { BANK_BOOT_1 = 0, BANK_BOOT_2 = 1, BANK_APPLICATION = 3, BANK_BACKUP = 4 };
int Flash_GetSoftwareVersion(int bank, std::span<char> text);  // 0, or -1 when it fails

// --- Display ---
void GpioSetLcdBacklight(int level);  // 0 (off) to 7
int lcdBacklight();
void LcdContrastSet(int level);  // 1 to 15
int lcdContrast();

// --- Lights ---
// Several parts of the phone, the clients, may use the same light. Each client sets its own pattern for a light. The
// light shows the pattern of the client that was the last to take control and has not released it. While no client has
// control, it shows the pattern that was set last.
void LedMgrPattern(int client, int led, int pattern);  // 0: off, 1: on, others flash
void LedMgrControl(int client, int led);
void LedMgrRelease(int client, int led);
void LedMgrControlLa(int client);  // takes control of the lights of the line keys, 0 to 7
void LedMgrReleaseLa(int client);
int GetLedPattern(int led);  // the pattern that the light shows now

// --- PC port ---
bool computerHasLink();      // a computer is connected to the phone
void plugComputer(bool in);  // on a desk machine: plugs a computer in, or pulls it out

// --- Hook switch ---
enum HookState { HOOK_ON = 0, HOOK_OFF = 1 };
HookState Hook_GetState();
void setHookState(HookState state);  // on a desk machine: lifts the handset (HOOK_OFF), or puts it back
