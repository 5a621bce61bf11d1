// The task "tConnect", which accepts connections from a call server with "TTS" (time to service) on the TCP ports 1720
// and, for TLS, 1300.
#pragma once

#include <functional>

#include "core/net/ipAddress.h"
#include "platform/files/descriptor.h"

struct IncomingConnection {
    Descriptor socket;
    CDSIPAddress peer;
    bool onTlsPort = false;
};

// Listens until the phone restarts; a second call does nothing. If a port cannot be opened, tries again every 20
// seconds. "tConnect" passes each connection to `handle`, which may keep or close it. Any host can connect, so `handle`
// must check the peer.
void startTtsListener(std::function<void(IncomingConnection)> handle);
