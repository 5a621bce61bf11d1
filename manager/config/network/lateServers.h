// After a power failure the phone is often ready before the network and its servers. It then starts with its last
// settings, and gets the rest later.
#pragma once

// True while a file server may have settings that this start could not get.
bool settingsAreMissing();

// For the task "tBoot" at the end of the start: does not return. Every half minute, later more rarely,
// - it looks up the names of servers whose address is missing or may have changed;
// - it asks the file server for the scripts and files that are missing. When the scripts differ from those that the
//   phone knows, or bring new software, it restarts between calls;
// - it asks for the phone's own certificate, if that is still missing.
//
// The phone restarts only once for a late server. If that server is late again at the next start, the phone does not
// restart again.
void catchUpWithLateServers();
