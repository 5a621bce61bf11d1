// The board's own library: identity, display, lights and hook switch.
//
// A PC has no board. There these functions only keep values. Tests, ./bench and the phone's window read what
// the phone has set, such as the lights, and set what the phone reads, such as the hook switch.
#pragma once

#include <span>
#include <string>

// --- Identity: numbered texts, which stay through every reset of the phone ---
enum EepromEntry {
    EEPROM_MUTE_ENABLED = 29,    // "MuteEnabled", once the phone has started its sound; nothing reads it
    EEPROM_DISPLAY_GLASS = 201,  // the kind of display; nothing reads it
    EEPROM_MAC_ADDRESS = 202,    // such as "02:00:12:34:56:78"
    EEPROM_PHONE_SERIAL = 203,
    EEPROM_BOARD_SERIAL = 204,
    EEPROM_PHONE_COMCODE = 205,  // the maker's order number
    EEPROM_BOARD_COMCODE = 206,
    EEPROM_MODEL = 207,  // the model and its variant, such as "5341D01A"
    EEPROM_HARDWARE_VERSION = 208,
    EEPROM_AUDIO_HARDWARE = 286,  // the version of the sound hardware, which decides about its tuning
    EEPROM_BACKLIGHT = 293,       // the level of the display's backlight at the start
};
int EepromGetEntry(int entry, std::span<char> text);     // 0, or -1 when there is no such entry; a long text is cut
int EepromSetEntry(int entry, const std::string& text);  // 0, or -1 when it could not be stored

enum HardwareModel {
    HARDWARE_5308 = 8,
    HARDWARE_5311 = 11,
    HARDWARE_5311_GREY = 14,   // its display has shades of grey
    HARDWARE_5311_LATER = 15,  // a later board
    HARDWARE_5321 = 21,
    HARDWARE_5341 = 41
};
// A HardwareModel. On a PC PHONE_MODEL chooses it: 5308, 5311, 5311G, 5311L, 5321 or 5341 (the default).
int ModelType();

enum SoftwareBank {
    BANK_BOOT_1 = 0,  // the two boot loaders
    BANK_BOOT_2 = 1,
    BANK_APPLICATION = 3,  // the software that runs
    BANK_BACKUP = 4,       // the software in the other bank (upgrade.h)
};
int Flash_GetSoftwareVersion(int bank, std::span<char> text);  // 0, or -1 when there is no such bank

// --- Display. A level out of range counts as the nearest one in it. ---
void GpioSetLcdBacklight(int level);  // 0 (off) to 7
int lcdBacklight();
void LcdContrastSet(int level);  // 1 to 15
int lcdContrast();

// --- Lights ---
// Several parts of the phone, the clients, may use the same light. Each client has a number of its own choice, and sets
// its own pattern for a light. Several clients may have control of a light at the same time: it shows the pattern of
// the one that took control last. While no client has control, it shows the pattern that was set last.
//
// manager/graphics/simulator/lamps.h has the numbers of the lights and of the patterns.
void LedMgrPattern(int client, int led, int pattern);  // 0: off, 1: on, 2 to 7: ways to flash
void LedMgrControl(int client, int led);               // takes control of a light
void LedMgrRelease(int client, int led);               // gives control back
void LedMgrControlLa(int client);                      // takes control of the red lights of all line keys, 0 to 7
void LedMgrReleaseLa(int client);                      // gives control of them back
int GetLedPattern(int led);                            // the pattern that the light shows now

// --- PC port ---
bool computerHasLink();      // a computer is connected to the phone
void plugComputer(bool in);  // on a PC: plugs a computer in, or pulls it out

// --- Hook switch ---
enum HookState { HOOK_ON = 0, HOOK_OFF = 1 };
HookState Hook_GetState();  // of the handset alone: the phone can also be off hook by speaker or headset
// On a PC: for moveHandset() (simulatorInput.h), which also moves the handset's key.
void setHookState(HookState state);
