// The board's own library: identity, display, lights and hook switch.
//
// On a PC, these functions only store values: tests, ./bench and the phone's window read what the phone has set, such
// as the lights, and set what the phone reads, such as the hook switch.
#pragma once

#include <span>
#include <string>

// --- Identity: numbered strings that survive every reset of the phone ---
enum EepromEntry {
    EEPROM_MUTE_ENABLED = 29,    // "MuteEnabled", written when the phone has started its audio; never read
    EEPROM_DISPLAY_GLASS = 201,  // the type of display; unused
    EEPROM_MAC_ADDRESS = 202,    // such as "02:00:12:34:56:78"
    EEPROM_PHONE_SERIAL = 203,
    EEPROM_BOARD_SERIAL = 204,
    EEPROM_PHONE_COMCODE = 205,  // the manufacturer's order number
    EEPROM_BOARD_COMCODE = 206,
    EEPROM_MODEL = 207,  // the model and its variant, such as "5341D01A"
    EEPROM_HARDWARE_VERSION = 208,
    EEPROM_AUDIO_HARDWARE = 286,  // the version of the audio hardware, which selects its tuning
    EEPROM_BACKLIGHT = 293,       // the backlight level at startup
};
int EepromGetEntry(int entry, std::span<char> text);  // returns 0, or -1 if there is no such entry; truncates long text
int EepromSetEntry(int entry, const std::string& text);  // returns 0, or -1 on failure

enum HardwareModel {
    HARDWARE_5308 = 8,
    HARDWARE_5311 = 11,
    HARDWARE_5311_GREY = 14,   // with a greyscale display
    HARDWARE_5311_LATER = 15,  // a later board
    HARDWARE_5321 = 21,
    HARDWARE_5341 = 41
};
// Returns a HardwareModel. On a PC, the environment variable PHONE_MODEL selects it: 5308, 5311, 5311G, 5311L, 5321 or
// 5341 (the default).
int ModelType();

enum SoftwareBank {
    BANK_BOOT_1 = 0,  // the two boot loaders
    BANK_BOOT_2 = 1,
    BANK_APPLICATION = 3,  // the running software
    BANK_BACKUP = 4,       // the software in the other bank (upgrade.h)
};
int Flash_GetSoftwareVersion(int bank, std::span<char> text);  // returns 0, or -1 if there is no such bank

// --- Display. Levels are clamped to their range. ---
void GpioSetLcdBacklight(int level);  // 0 (off) to 7
int lcdBacklight();
void LcdContrastSet(int level);  // 1 to 15
int lcdContrast();

// --- Lights ---
// Several parts of the phone, the clients, can use the same light. Each client has a number of its own. It sets its
// pattern for a light, and can take control of the light. The light shows the pattern of the client that took control
// last or, if no client has control, the pattern that was set last.
//
// The numbers of lights and patterns are in manager/graphics/simulator/lamps.h.
void LedMgrPattern(int client, int led, int pattern);  // 0: off, 1: on, 2 to 7: flashing
void LedMgrControl(int client, int led);               // takes control of the light
void LedMgrRelease(int client, int led);               // releases it
void LedMgrControlLa(int client);                      // the same for the red lights of all line keys, 0 to 7
void LedMgrReleaseLa(int client);
int GetLedPattern(int led);  // the pattern that the light currently shows

// --- PC port ---
bool computerHasLink();      // true if a computer is connected to the port
void plugComputer(bool in);  // on a PC: connects or disconnects a computer

// --- Hook switch ---
enum HookState { HOOK_ON = 0, HOOK_OFF = 1 };
HookState Hook_GetState();  // of the handset only: the phone can also be off hook with the speaker or headset
// On a PC. Only for moveHandset() (simulatorInput.h), which also simulates the key of the handset.
void setHookState(HookState state);
