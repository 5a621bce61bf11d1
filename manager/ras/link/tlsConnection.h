// TLS on a signalling connection. The phone is always the TLS client, also when the server has opened the connection.
#pragma once

#include <memory>
#include <optional>

#include "core/net/ipAddress.h"
#include "manager/ras/registration/rasFailure.h"
#include "platform/network/stream.h"

struct TlsConnection {
    std::unique_ptr<Stream> stream;  // null on failure
    // Set if one side refuses the other's certificate, or the two cannot agree on TLS. None on a failure: it may work
    // later. Perhaps the network has failed, or nobody could say whether the certificate was revoked.
    std::optional<CertificateFault> refusal;
};

// Begins TLS on a TCP connection to this server, and checks the server's certificate. This takes at most a minute.
// After a success, the phone checks the certificate again every SERVER_CERT_RECHECK_HOURS. If it is no longer
// accepted, the phone closes the connection as soon as there is no call.
TlsConnection connectTls(Descriptor connected, const CDSIPAddress& server);
void clearServerCertificate();  // ends these checks; call it when the connection is closed

// What the certificate must hold: the server's name in MCIPADD, completed by DOMAIN, or its address if it has no name.
std::string expectedServerName(const CDSIPAddress& server);
