// TLS on a signalling connection. The phone is always the TLS client, also when the server has opened the connection.
#pragma once

#include <memory>
#include <optional>

#include "core/net/ipAddress.h"
#include "manager/ras/registration/rasFailure.h"
#include "platform/network/stream.h"

struct TlsConnection {
    std::unique_ptr<Stream> stream;  // null on failure
    // Set if the phone or the server has refused the other's certificate or version of TLS. None on a failure: it may
    // work later. Perhaps the network has failed, or nobody could say whether the certificate was revoked.
    std::optional<CertificateFault> refusal;
};

// Begins TLS on a TCP connection to this server, and checks the server's certificate. This takes at most a minute.
// After a success, the phone checks the certificate again every SERVER_CERT_RECHECK_HOURS. If it has expired or been
// revoked, the phone closes the connection as soon as there is no call.
TlsConnection connectTls(Descriptor connected, const CDSIPAddress& server);
void forgetServerCertificate();  // ends these checks; call it when the connection is closed

// What the server's certificate must hold: its name in MCIPADD with the phone's DOMAIN, or its address if it has none.
std::string expectedServerName(const CDSIPAddress& server);
