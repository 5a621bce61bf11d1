// What a settings file has set is kept beyond a restart: in a second setting for each, and line by line.
#pragma once

#include "core/process/fastMode.h"

// All that the last scripts have set, once they have come whole; some of it has no second setting.
void keepScripts(const std::vector<FastMode::SettingLine>& linesSet);
bool areKept(const std::vector<FastMode::SettingLine>& linesSet);  // those and no others
void forgetKeptScripts();    // when the phone changes hands: they hold the site's passwords
void setValueSavingInNVM();  // once the phone has registered with them
void useKeptSettings();      // of both, as far as this start has set nothing else
void useKeptNameServers();   // and the domain, if nothing else names any: even the file server may have only a name
