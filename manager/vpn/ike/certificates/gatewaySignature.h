// Authenticates the gateway by certificate and signature.
#pragma once

#include "manager/vpn/ike/ikeListener.h"
#include "platform/octets/octetReader.h"

struct GatewayVerdict {
    Phase1Result result = Phase1Result::failed;  // `done` if the peer is the expected gateway
    uint16_t notifyType = 0;                     // after a failure: the NotifyType to send
    Certificates chain;  // from the gateway's certificate to the root; after a failure only the first, or empty
};

// The gateway's certificate is the one in `received` whose key has created `signature` from `hash`; the others are
// intermediate certificates. `gateway` is the gateway's IPv4 address in host byte order.
GatewayVerdict checkGatewaySignature(const Certificates& received, OctetView signature, OctetView hash,
                                     const GatewayCertificateRules& rules, uint32_t gateway);
