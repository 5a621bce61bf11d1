// TLS on a signalling connection. The phone is always the TLS client, even if the server has opened the connection.
#pragma once

#include <memory>
#include <optional>

#include "core/net/ipAddress.h"
#include "manager/ras/registration/rasFailure.h"
#include "platform/network/stream.h"

struct TlsConnection {
    std::unique_ptr<Stream> stream;  // nullptr on failure
    // Set if one side has refused the other's certificate or the TLS handshake has failed. std::nullopt on temporary
    // failures, such as a network error or an OCSP responder that is not available.
    std::optional<CertificateFault> refusal;
};

// Performs the TLS handshake on a TCP connection to this server, and checks the server's certificate. Blocks for up to
// a minute. After a success, the phone checks the certificate again every SERVER_CERT_RECHECK_HOURS. If it is no longer
// valid, the phone closes the connection as soon as there is no call.
TlsConnection connectTls(Descriptor connected, const CDSIPAddress& server);
void clearServerCertificate();  // stops these checks; call when the connection is closed

// Returns the name that the certificate must contain: the server's name in MCIPADD, completed by DOMAIN, or its address
// if it has no name.
std::string expectedServerName(const CDSIPAddress& server);
