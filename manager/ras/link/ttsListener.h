// The task "tConnect". It accepts the connections that a call server opens to the phone, on TCP port 1720, or 1300 for
// TLS.
#pragma once

#include <functional>

#include "core/net/ipAddress.h"
#include "platform/files/descriptor.h"

struct IncomingConnection {
    Descriptor socket;
    CDSIPAddress peer;
    bool onTlsPort = false;
};

// Listens until the phone restarts; a second call does nothing. A port that cannot be opened is tried again every 20
// seconds. "tConnect" hands each connection to `handle`, which may keep or close it. Any host can connect, so `handle`
// must check the peer.
void startTtsListener(std::function<void(IncomingConnection)> handle);
