// A fast start does not wait for the settings file: it sets again what the last one has set.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult replaySavedSettings();
