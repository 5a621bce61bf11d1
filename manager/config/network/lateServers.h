// After a power failure the phone is often ready before the network and its servers. It then starts with its previous
// settings, and gets the rest later.
#pragma once

// Returns true while a file server may have settings that were not available during startup. Always false after a fast
// start (fastMode.h), which does not ask the file server.
bool settingsAreMissing();

// The last step of the task "tBoot"; does not return. Every 30 seconds it resolves the names of servers without an
// address. At growing intervals of up to ten minutes it also asks the file server
// - for missing scripts and files. If the scripts differ from those that the phone knows, or bring new software, the
//   phone restarts between calls;
// - for the phone's own certificate, if a newer one was not available during startup.
//
// A server that is late at every start causes only one restart for its scripts, and one for new software.
void catchUpWithLateServers();
