// Keeps what the file server's scripts have set, for a start at which no file server answers. There are two stores:
// - the kept scripts: a file with each line that the last scripts have set;
// - copies of some settings in CDataMgr, made when the phone has registered with them (manager/data/keptSettings.inc).
//
// Settings that belong to the present file server, such as HTTPSRVR and APPNAME, are not reused: it may be another one
// by now. The exceptions are those of useKeptNameServers.
#pragma once

#include "manager/provisioning/script/runScript.h"

// Call it once all scripts have come whole, with all the lines that they set.
void keepScripts(const SettingLines& linesSet);
bool hasKeptScripts();  // false: there are none, or they set nothing
bool isSameAsKeptScripts(const SettingLines& linesSet);
void forgetKeptScripts();  // when the phone gets another owner: the file contains the site's passwords

// Tells new scripts that may have been cut off. If the kept scripts end with settings that the new ones no longer set,
// this is the name of the first of them; otherwise it is empty.
std::string firstOfMissingEnd(const SettingLines& linesSet);

SettingLines linesNotKept(const SettingLines& linesSet);  // those of `linesSet` that keepScripts leaves out

void setValueSavingInNVM();  // makes the copies; call it when the phone has registered

// For a start without a file server: applies the kept scripts, and then the copies. What this start has already set
// stays as it is.
void useKeptSettings();

// Uses the copy of DNSSRVR if the network has named no name server, and that of DOMAIN if it has named no domain. Call
// it before the file server is asked: the phone may know only its name.
void useKeptNameServers();
