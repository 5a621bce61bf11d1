// After a power failure the phone is often ready before the network and its servers. It then starts with its last
// settings, and gets the rest later.
#pragma once

// True while a file server may have settings that this start could not get. Always false after a fast start
// (fastMode.h), which does not ask the file server.
bool settingsAreMissing();

// The last step of the task "tBoot": does not return. Every half minute it looks up the names of servers whose address
// is missing. More and more rarely, in the end every ten minutes, it also asks the file server
// - for the scripts and files that are missing. When the scripts differ from those that the phone knows, or bring new
//   software, the phone restarts between calls;
// - for the phone's own certificate, if a newer one could not be fetched at the start.
//
// A server that is late at every start causes only one restart for its scripts, and one for new software.
void catchUpWithLateServers();
