// Checks by certificate and signature that the other end is the gateway that the phone wants to reach.
#pragma once

#include "manager/vpn/ike/ikeListener.h"
#include "platform/octets/octetReader.h"

struct GatewayVerdict {
    Phase1Result result = Phase1Result::failed;  // done: it is the gateway; otherwise why it is not
    uint16_t notifyType = 0;                     // after a failure: the NotifyType that tells the gateway
    Certificates chain;  // the gateway's certificate and those above it; after a failure the gateway's alone, or none
};

// The gateway's certificate is the one whose key has made `signature` from `hash`. It may stand in any place; the
// others lead to the root. `gateway` is the gateway's IPv4 address, with its first octet the most significant.
GatewayVerdict checkGatewaySignature(const Certificates& received, OctetView signature, OctetView hash,
                                     const GatewayCertificateRules& rules, uint32_t gateway);
