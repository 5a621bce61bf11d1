// A phone that starts before its network cannot ask for its settings. It restarts when the network has come and names a
// file server; but only once, and not again for a network that is late at that start, too.
#pragma once

void noteNetworkAtStart(bool isThere);
void catchUpWithLateNetwork();  // for boot, at its end: waits for the network
