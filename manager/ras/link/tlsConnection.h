// TLS on a signalling connection. The phone is the client, whoever has opened it.
#pragma once

#include <memory>

#include "core/net/ipAddress.h"
#include "platform/network/stream.h"

struct TlsConnection {
    std::unique_ptr<Stream> stream;  // null unless the server has proved its name
    bool serverRefused = false;      // for its certificate or its protocol; else the connection failed
};

// The certificate of a server that is accepted is checked again from time to time, until it is forgotten.
TlsConnection connectTls(Descriptor connected, const CDSIPAddress& server);
void forgetServerCertificate();

// What its certificate must say: its name in MCIPADD, within DOMAIN, or else its address.
std::string expectedServerName(const CDSIPAddress& server);
