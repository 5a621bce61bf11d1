// Keeps the settings from the file server's scripts, for a start without a file server. There are two stores:
// - the kept scripts: a file with the lines that the last scripts have set;
// - copies of some settings in CDataMgr, made after each successful registration (manager/data/keptSettings.inc).
//
// Settings that belong to the current network and its file server, such as DOMAIN and HTTPSRVR, are not reused, since
// both may be different at the next start. Only useKeptNameServers() reuses two of them.
#pragma once

#include "manager/provisioning/script/runScript.h"

// Call when all scripts have arrived completely, with all the lines that they set.
void storeScripts(const SettingLines& linesSet);
bool hasKeptScripts();                                   // returns false if no line of a script is kept
bool isSameAsKeptScripts(const SettingLines& linesSet);  // returns true if storeScripts() would change nothing
// Deletes the kept scripts and the settings for a fast start (core/process/fastMode.h), but not the copies. Call when
// the phone gets another owner, since the scripts may contain passwords of the site.
void deleteKeptScripts();

// Detects truncated scripts by comparing their settings with the kept ones: the last ones are missing, and all before
// them are there. Returns the name of the first missing setting, or an empty string. Call before storeScripts().
std::string firstTruncatedSetting(const SettingLines& linesSet);

SettingLines linesNotKept(const SettingLines& linesSet);  // returns the lines that storeScripts() does not keep

void setValueSavingInNVM();  // makes the copies; call when the phone has registered

// For a start without a file server: applies the kept scripts, and then the copies. Neither changes a setting that has
// already been set.
void useKeptSettings();

// Uses the copy of DNSSRVR if the network has not provided a name server, and the copy of DOMAIN if it has not provided
// a domain. Call before the file server is contacted, since the phone may only know its name.
void useKeptNameServers();
