// The steps of network set-up that use settings of an earlier start, because new ones cannot be had or would take too
// long.
#pragma once

#include "manager/config/network/networkSetup.h"

// Applies the scripts of the last start once more. Only on a fast start (fastMode.h), which does not ask the file
// server.
NetSetupResult replaySavedSettings();

// Only if the network has named no name servers: uses those with which the phone last registered.
NetSetupResult useNameServersOfLastRegistration();

// Only if the file server has not delivered all scripts: applies the last scripts that have come whole, and then the
// settings with which the phone last registered.
NetSetupResult useSettingsOfLastRegistration();
