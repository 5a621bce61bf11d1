// Keeps what the file server's scripts have set, for a start at which no file server answers. There are two stores:
// - the kept scripts: a file with the lines that the last scripts have set;
// - copies of some settings in CDataMgr, made when the phone has registered with them (manager/data/keptSettings.inc).
//
// Settings that belong to the present network and its file server, such as DOMAIN and HTTPSRVR, are not reused: both
// may be others at the next start. Only useKeptNameServers() reuses two of them.
#pragma once

#include "manager/provisioning/script/runScript.h"

// Call it once all scripts have come whole, with all the lines that they set.
void storeScripts(const SettingLines& linesSet);
bool hasKeptScripts();                                   // false: no line of a script is kept
bool isSameAsKeptScripts(const SettingLines& linesSet);  // true: storeScripts() would change nothing
// Deletes the kept scripts and the settings for a fast start (core/process/fastMode.h), but not the copies. Call it
// when the phone gets another owner: the scripts may contain the site's passwords.
void deleteKeptScripts();

// Call it before storeScripts(), to see whether the new scripts may have been cut off: kept settings are missing,
// but only at the end. Returns the name of the first missing setting; otherwise an empty text.
std::string firstOfMissingEnd(const SettingLines& linesSet);

SettingLines linesNotKept(const SettingLines& linesSet);  // those of `linesSet` that storeScripts leaves out

void setValueSavingInNVM();  // makes the copies; call it when the phone has registered

// For a start without a file server: applies the kept scripts, and then the copies. Neither changes a setting that has
// already been set.
void useKeptSettings();

// Uses the copy of DNSSRVR if the network has named no name server, and that of DOMAIN if it has named no domain. Call
// it before the file server is asked: the phone may know only its name.
void useKeptNameServers();
