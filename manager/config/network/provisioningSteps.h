// The steps of network set-up that bring the phone its settings and its software from the file server. Without a
// server, an answer or a script the phone goes on with what it has.
#pragma once

#include "manager/config/network/networkSetup.h"
#include "platform/tasks/deadline.h"

NetSetupResult downloadAndProcessConfigFile();  // nothing on a fast start
NetSetupResult fetchLanguages();
NetSetupResult fetchScreenSaver();  // the site's own picture
NetSetupResult loadTuningPatch();
NetSetupResult resolveServerListNames();
NetSetupResult installNewSoftware();
NetSetupResult applyLinkSettings();
void lookUpServerNames(Deadline end);  // the same for whoever has more time
