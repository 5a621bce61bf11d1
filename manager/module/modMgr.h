// What any task may ask of the button modules beside the phone. Each call returns at once. Modules count from 1.
#pragma once

#include <string>

#include "core/keys/lampRate.h"

int modmgr_count_modules();
std::string modmgr_module_name(int module);   // as it calls itself; "NA" for one that is not there
std::string modmgr_version_text(int module);  // empty for one that is not there

void modmgr_set_module_brightness(int level, int module);  // 1 to 5
void modmgr_set_contrast(int level, int module);           // 1 to 15
void modmgr_set_relabel_mode(bool on);  // the user changes labels: their lamps are dark, and a press only names a key

// --- For the self-test ---
void modmgr_send_to_all();                                     // their displays show a test picture
void modmgr_send_display_on();                                 // and their keys again
void modmgr_send_cmd17(int module);                            // readies its lamps for a test
void modmgr_send_text16(int half, LampRate rate, int module);  // of twelve lamps; off: as the calls have them

void answerModuleQuestions();
