// The steps of network setup that use settings of an earlier start, because new ones are not available or would take
// too long. All return `done`.
#pragma once

#include "manager/config/network/networkSetup.h"

// On a fast start (fastMode.h), which does not ask the file server, applies the scripts of the last download again.
// Otherwise does nothing.
NetSetupResult replaySavedSettings();

// Uses the name servers and the domain of the last registration where the network has not provided any.
NetSetupResult useNameServersOfLastRegistration();

// If scripts of the file server are missing, fills in the settings that this start has not set yet: from the last
// complete scripts or, without these, from the last registration. Does nothing on a fast start, or if the site has no
// file server.
NetSetupResult useSettingsOfLastRegistration();
