// The board's own library: identity, display lamp, lights and hook switch. Without a board these are values that
// the phone, a test or the window on a desk sets and reads.
#pragma once

#include <span>
#include <string>

// --- Identity: numbered texts that outlive every reset ---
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
int EepromGetEntry(int entry, std::span<char> text);  // 0, or -1 without such an entry; cut to the room there is
int EepromSetEntry(int entry, const std::string& text);

enum HardwareModel {
    HARDWARE_5308 = 8,
    HARDWARE_5311 = 11,
    HARDWARE_5311_GREY = 14,
    HARDWARE_5311_LATER = 15,
    HARDWARE_5321 = 21,
    HARDWARE_5341 = 41
};
int ModelType();  // on a desk PHONE_MODEL chooses: 5308, 5311, 5311G, 5311L, 5321 or 5341

enum SoftwareBank { BANK_BOOT_1 = 0, BANK_BOOT_2 = 1, BANK_APPLICATION = 3, BANK_BACKUP = 4 };
int Flash_GetSoftwareVersion(int bank, std::span<char> text);  // 0 or -1

// --- Display ---
void GpioSetLcdBacklight(int level);  // 0 off to 7
int lcdBacklight();
void LcdContrastSet(int level);  // 1 to 15
int lcdContrast();

// --- Lights ---
// Several parts of the phone want the same light. Each keeps a pattern of its own for it; it shows that of the one who
// took it last and has not given it back, and while nobody has it the pattern set last.
void LedMgrPattern(int client, int led, int pattern);  // 0 off, 1 on, others flash
void LedMgrControl(int client, int led);
void LedMgrRelease(int client, int led);
void LedMgrControlLa(int client);  // those of the line keys, 0 to 7
void LedMgrReleaseLa(int client);
int GetLedPattern(int led);  // what it shows

// --- PC port ---
bool computerHasLink();
void plugComputer(bool in);  // the hand of whoever uses the phone on a desk

// --- Hook switch ---
enum HookState { HOOK_ON = 0, HOOK_OFF = 1 };
HookState Hook_GetState();
void setHookState(HookState state);  // the hand of whoever uses the phone on a desk
