// What stands in for a settings file that does not come.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult replaySavedSettings();  // a fast start does not wait for it: it sets again what the last one has set
NetSetupResult useNameServersOfLastRegistration();  // when the network names none
NetSetupResult useSettingsOfLastRegistration();     // when the file server is away
