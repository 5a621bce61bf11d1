// Steps of network set-up. Most of them fetch something from the file server. When something cannot be had, the phone
// goes on with what it has. A step answers NetSetupResult::softReset when all steps must begin again, for example
// because the phone's address has changed.
#pragma once

#include "manager/config/network/networkSetup.h"
#include "platform/tasks/deadline.h"

NetSetupResult downloadAndProcessConfigFile();  // fetches and applies the scripts; a fast start leaves that out
// These three fetch nothing before all scripts have come, and so nothing at a fast start.
NetSetupResult fetchLanguages();    // the language files that the settings name
NetSetupResult fetchScreenSaver();  // the picture that SCREENSAVER names
NetSetupResult loadTuningPatch();   // the site's tuning of the sound, for the next InitializeAudioResources()

NetSetupResult resolveServerListNames();  // lookUpServerNames, for ten seconds at most
NetSetupResult installNewSoftware();      // if APPNAME names another version: installs it and restarts the phone
NetSetupResult applyLinkSettings();       // those of the Ethernet ports and of 802.1X

// Looks up the names of all servers that have no address yet, as far as the time allows.
void lookUpServerNames(Deadline end);
