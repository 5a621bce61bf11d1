// The task "tConnect", which takes the connections that a call server opens toward the phone.
#pragma once

#include <functional>

#include "core/net/ipAddress.h"
#include "platform/files/descriptor.h"

struct IncomingConnection {
    Descriptor socket;
    CDSIPAddress peer;
    bool onTlsPort = false;
};

// Listens for the rest of the phone's life; a further call does nothing. What `take` does not keep is closed.
void startTtsListener(std::function<void(IncomingConnection)> take);
