// The interface of the button modules for other tasks. Thread-safe, and does not block. Modules are numbered from 1,
// starting next to the phone. A module without power is treated as missing.
#pragma once

#include <string>

#include "core/keys/lampRate.h"

int modmgr_count_modules();
// The module sends these two soon after it gets power. Until then they are empty.
std::string modmgr_module_name(int module);   // as the module reports it; "NA" if the module is missing
std::string modmgr_version_text(int module);  // of the module's software; empty if the module is missing

// The level applies until the module is connected again, which then gets the level of the settings.
void modmgr_set_module_brightness(int level, int module);  // 1 (dark) to 5
void modmgr_set_contrast(int level, int module);           // 1 to 15

// On while the user changes the labels of keys: all lamps are dark, and a press only selects a key.
void modmgr_set_relabel_mode(bool on);

// --- For the self-test: shows a test picture on all displays, and switches the lamps in groups ---
void modmgr_send_to_all();           // shows the test picture on all modules
void modmgr_send_display_on();       // ends the test picture: the modules show their keys again
void modmgr_send_cmd17(int module);  // prepares the module for modmgr_send_text16()
// Sets all lamps for one half of the keys, 0 for the upper and 1 for the lower half. LampRate::off ends the test of
// this half: its lamps show their normal state again.
void modmgr_send_text16(int half, LampRate rate, int module);

void bindModuleDelegates();  // call once, at startup: enables `buttonModules` (buttonModules.h)
