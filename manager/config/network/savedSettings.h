// The steps of network set-up that use settings of an earlier start, because new ones cannot be had or would take too
// long.
#pragma once

#include "manager/config/network/networkSetup.h"

// Applies the scripts of the last start once more. Only on a fast start (fastMode.h), which does not ask the file
// server.
NetSetupResult replaySavedSettings();

// These use what the phone kept when it last registered (keptSettings.h).
NetSetupResult useNameServersOfLastRegistration();  // only if the network has named no name servers
NetSetupResult useSettingsOfLastRegistration();     // only if the file server has not delivered all scripts
