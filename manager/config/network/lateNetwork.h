// A phone that starts before its network cannot ask for its settings. It restarts when the network has come and names a
// file server; but only once, and not again for a network that is late at that start, too.
#pragma once

void noteNetworkAtStart(bool isThere);
void catchUpWithLateNetwork();  // for boot, at its end: waits for the network

// After a power failure the phones are often there before the name servers: asks these again for the log server and
// its like, until each has its address. For boot, at its very end.
void catchUpWithLateNameServers();
