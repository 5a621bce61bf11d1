// Whether the gateway is who its certificate says, and whether that is the one that the phone means to reach.
#pragma once

#include "manager/vpn/ike/ikeOwner.h"
#include "platform/octets/octetReader.h"

struct GatewayVerdict {
    Phase1Result result = Phase1Result::failed;
    uint16_t notifyType = 0;  // what to tell it when it has failed
    Certificates chain;       // as verified; when it has failed, its certificate alone
};

// The signature must cover the hash. Any of the certificates may be the signer's, the others help to find the root.
GatewayVerdict checkGatewaySignature(const Certificates& received, OctetView signature, OctetView hash,
                                     const GatewayCertificateRules& rules, uint32_t gateway);
