// The steps of network set-up that use settings of an earlier start, because new ones cannot be had or would take too
// long. Each returns NetSetupResult::done: the next step follows.
#pragma once

#include "manager/config/network/networkSetup.h"

// Applies the scripts of the last download once more. Does nothing unless this is a fast start (fastMode.h), which does
// not ask the file server.
NetSetupResult replaySavedSettings();

// Uses the name servers with which the phone last registered, unless the network has named others. The same for the
// domain.
NetSetupResult useNameServersOfLastRegistration();

// Does nothing in three cases: on a fast start; if the file server has delivered all scripts, or has none; or if the
// site has no file server. Otherwise sets what this start has not set yet: first from the last scripts that have come
// whole, then from the settings with which the phone last registered.
NetSetupResult useSettingsOfLastRegistration();
