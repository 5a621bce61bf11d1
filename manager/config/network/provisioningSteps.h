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

// The same for whoever has more time.
void lookUpServerNames(Deadline end);
bool serverNamesAreUnknown();  // some of them still have no address
