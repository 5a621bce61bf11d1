// What other tasks may do with the button modules beside the phone. Any task may call, and each call returns at once.
// The modules are numbered from 1, beginning next to the phone. A module without power counts as missing.
#pragma once

#include <string>

#include "core/keys/lampRate.h"

int modmgr_count_modules();
// The module tells these two soon after it gets power. Until then they are empty.
std::string modmgr_module_name(int module);   // the name that the module gives itself; "NA" if the module is missing
std::string modmgr_version_text(int module);  // the version of its software; empty if the module is missing

// The new level lasts until the module is connected again: then the module takes the level of the settings.
void modmgr_set_module_brightness(int level, int module);  // 1 (dark) to 5
void modmgr_set_contrast(int level, int module);           // 1 to 15

// True: the user changes the labels of keys. All lamps are dark, and a press only selects a key.
void modmgr_set_relabel_mode(bool on);

// --- For the self-test ---
void modmgr_send_to_all();           // the displays of all modules show a test picture
void modmgr_send_display_on();       // the displays show the keys again
void modmgr_send_cmd17(int module);  // announces a lamp test to the module, by its command 17
// Sets all lamps of one half of the keys, 0 for the upper and 1 for the lower half. LampRate::off ends the half's test.
void modmgr_send_text16(int half, LampRate rate, int module);

void bindModuleDelegates();  // call it once, at the start: `buttonModules` (buttonModules.h) works from then on
