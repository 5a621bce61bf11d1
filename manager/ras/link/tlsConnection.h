// TLS on a signalling connection. The phone is the client, whoever has opened it.
#pragma once

#include <memory>
#include <optional>

#include "core/net/ipAddress.h"
#include "manager/ras/registration/rasFailure.h"
#include "platform/network/stream.h"

struct TlsConnection {
    std::unique_ptr<Stream> stream;           // null unless the server has proved its name
    std::optional<CertificateFault> refusal;  // also for its protocol; none: the connection failed
};

// The certificate of a server that is accepted is checked again from time to time, until it is forgotten.
TlsConnection connectTls(Descriptor connected, const CDSIPAddress& server);
void forgetServerCertificate();

// What its certificate must say: its name in MCIPADD, within DOMAIN, or else its address.
std::string expectedServerName(const CDSIPAddress& server);
