// The steps of network set-up that use settings of an earlier start, because new ones cannot be had or would take too
// long. Each returns NetSetupResult::done: the next step follows.
#pragma once

#include "manager/config/network/networkSetup.h"

// A fast start (fastMode.h) does not ask the file server: then this applies the scripts of the last download once more.
// At any other start it does nothing.
NetSetupResult replaySavedSettings();

// Uses the name servers and the domain with which the phone last registered, as far as the network has named none.
NetSetupResult useNameServersOfLastRegistration();

// If scripts of the file server are missing, takes what this start has not set yet from the last scripts that were
// whole, or else from the settings with which the phone last registered. Does nothing on a fast start, or if the site
// has no file server.
NetSetupResult useSettingsOfLastRegistration();
