// What a settings file has set is kept beyond a restart: in a second setting for each, and line by line.
#pragma once

#include "manager/provisioning/script/runScript.h"

// All that the last scripts have set, once they have come whole; some of it has no second setting.
void keepScripts(const SettingLines& linesSet);
bool haveKeptScripts();                      // that have set anything
bool areKept(const SettingLines& linesSet);  // those and no others
// The first of the kept settings that these no longer set, if all after it are missing, too. Empty: it is not so.
std::string missingEndOf(const SettingLines& linesSet);
SettingLines linesOfOneStart(const SettingLines& linesSet);  // which are not kept
void forgetKeptScripts();    // when the phone changes hands: they hold the site's passwords
void setValueSavingInNVM();  // once the phone has registered with them
void useKeptSettings();      // of both, as far as this start has set nothing else
void useKeptNameServers();   // and the domain, if nothing else names any: even the file server may have only a name
