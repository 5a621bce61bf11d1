// Steps of network setup, most of which download from the file server. If something is not available, the phone
// continues with what it has. A step returns NetSetupResult::softReset if all steps must run again, for example because
// the phone's address has changed.
#pragma once

#include "manager/config/network/networkSetup.h"
#include "platform/tasks/deadline.h"

NetSetupResult downloadAndProcessConfigFile();  // downloads and applies the scripts, except on a fast start
// These three download nothing until all scripts have arrived. On a fast start they never download anything.
NetSetupResult fetchLanguages();    // the language files named by the settings
NetSetupResult fetchScreenSaver();  // the picture named by SCREENSAVER
NetSetupResult loadTuningPatch();   // the site's audio tuning, for the next InitializeAudioResources()

NetSetupResult resolveServerListNames();  // lookUpServerNames, limited to ten seconds
NetSetupResult installNewSoftware();      // if APPNAME names another version, installs it and restarts the phone
NetSetupResult applyLinkSettings();       // the settings of the Ethernet ports and of 802.1X

// Resolves the names of all servers without an address, until `deadline`.
void lookUpServerNames(Deadline deadline);
