// What other tasks may do with the button modules beside the phone. Any task may call, and each call returns at once.
// The modules are numbered from 1, beginning next to the phone.
#pragma once

#include <string>

#include "core/keys/lampRate.h"

int modmgr_count_modules();                   // counts only modules that have power
std::string modmgr_module_name(int module);   // the name that the module gives itself; "NA" if there is no such module
std::string modmgr_version_text(int module);  // the version of its software; empty if there is no such module

// These two do not change the settings, from which a module takes its levels when it is connected.
void modmgr_set_module_brightness(int level, int module);  // 1 (dark) to 5
void modmgr_set_contrast(int level, int module);           // 1 to 15

// True: the user changes the labels of keys. All lamps are dark, and a press only selects a key.
void modmgr_set_relabel_mode(bool on);

// --- For the self-test ---
void modmgr_send_to_all();           // the displays of all modules show a test picture
void modmgr_send_display_on();       // the displays show the keys again
void modmgr_send_cmd17(int module);  // prepares the module's lamps for modmgr_send_text16()
// Sets all lamps of one half of the keys, 0 for the upper and 1 for the lower half. LampRate::off: they show the calls
// again.
void modmgr_send_text16(int half, LampRate rate, int module);

void answerModuleQuestions();  // call it once, at the start: lower folders then reach the modules as `buttonModules`
