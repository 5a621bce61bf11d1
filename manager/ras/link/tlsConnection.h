// TLS on a signalling connection. The phone is always the TLS client, also when the server has opened the connection.
#pragma once

#include <memory>
#include <optional>

#include "core/net/ipAddress.h"
#include "manager/ras/registration/rasFailure.h"
#include "platform/network/stream.h"

struct TlsConnection {
    std::unique_ptr<Stream> stream;  // null on failure
    // On a failure: the server's certificate or its version of TLS was refused. None: it may work later, since the
    // network has failed, or nobody could say whether the certificate was revoked.
    std::optional<CertificateFault> refusal;
};

// Begins TLS on a TCP connection to this server, and checks the server's certificate. After a success, the phone checks
// it again from time to time until forgetServerCertificate() is called.
TlsConnection connectTls(Descriptor connected, const CDSIPAddress& server);
void forgetServerCertificate();

// The name that the server's certificate must hold: its name in MCIPADD, with the phone's DOMAIN, or else its address.
std::string expectedServerName(const CDSIPAddress& server);
