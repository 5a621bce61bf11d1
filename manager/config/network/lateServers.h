// After a power failure the phones are often there before the network and its servers. They start with what they knew
// last, and catch up once the others are there.
#pragma once

// Whether a file server may have settings that this start could not get.
bool settingsAreMissing();

// For boot, at its very end: asks every half minute, the file server later more rarely, until each server has its
// address and that one has said whether its scripts are still those that the phone knows. If so, the other files
// follow. Else the phone restarts between calls, as for new software; but only once, and not again for a server that is
// late at that start, too. Whoever has the phone's own certificate is asked for it as long as he says nothing. And the
// names of those to whom the phone only speaks are looked up again and again: it does not return.
void catchUpWithLateServers();
